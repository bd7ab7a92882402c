/*
 * Adds a child while requests or their answers get lost, and checks that repeated tries leave
 * exactly one new member. The hook has to recognise a child whom the service stored without the
 * phone hearing of it.
 */
import { api } from '../api';
import { sessionStore } from '../api/tokenStore';
import { ME } from '../session/me';
import { openPhone } from '../testing/openPhone';
import { useAddChild } from './memberChanges';

vi.mock('../session/SessionProvider');

const lost = { path: '/families/members', connection: 'cut', carriedOut: true };
const neverArrived = { path: '/families/members', connection: 'cut' };
const gatewayGaveUp = { path: '/families/members', status: 504, carriedOut: true };
/**
 * Hits the request for the family, with which the hook looks whether the child was added after
 * all.
 */
const blind = { path: '/auth/me', connection: 'cut' };

// The family has a Лёва already: he must not be taken for the new one.
test.each([
  ['the answer is lost', [lost], 1],
  ['the answer is lost, and so is the first look', [lost, blind], 2],
  ['the answer is lost, and the network stays away', [lost, { ...blind, times: 2 }], 3],
  ['a gateway gave up waiting for the answer', [gatewayGaveUp], 1],
  ['the request never arrived', [neverArrived], 2],
])('%s: one child is added', async (_case, faults, expectedTries) => {
  const phone = await openPhone();
  onTestFinished(phone.close);
  const token = (await sessionStore.loadToken()) ?? '';
  const me = await api.me(token);
  phone.client.setQueryData(ME.queryKey, me);
  // The family is refetched all the time, and any such fetch may be cancelled by a newer one.
  const drop = setInterval(() => void phone.client.cancelQueries(ME), 1);
  onTestFinished(() => clearInterval(drop));
  const add = () =>
    phone
      .use(useAddChild)
      .mutateAsync({ name: 'Лёва' })
      .catch(() => null);

  for (const fault of faults) await phone.break(fault);
  // Every try but the last has to fail: with three expected tries, two return null and the third
  // returns the child.
  for (let tries = 1; tries < expectedTries; tries++) expect(await add()).toBeNull();
  const child = await add();

  // Compares with the family as it was before the first try. New members come last, so cutting off
  // the earlier ones also excludes the older Лёва.
  const newcomers = (await api.me(token)).family.members.slice(me.family.members.length);
  expect(newcomers).toHaveLength(1);
  expect(child).toMatchObject({ ...newcomers[0] });
});
