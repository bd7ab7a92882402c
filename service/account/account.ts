/*
 * Declares the endpoints for founding a family, signing in and out, and asking who is signed in.
 * Each way in ends with `signIn`, whether the person comes with a new registration, a password or
 * a link from a letter. Signing out removes rows from the shared store, and signing out everywhere
 * also ends the codes and links that could lead back in.
 */
import {
  appActivityRequestSchema,
  appEnterRequestSchema,
  joinResponseSchema,
  loginRequestSchema,
  logoutRequestSchema,
  logoutResponseSchema,
  meResponseSchema,
  registerRequestSchema,
} from '@/contracts/auth';
import type { Endpoints } from '../endpoints';
import { endOwnCodes, endWaysIn } from '../members/codes';
import { addMember, consentNow } from '../members/newMember';
import { signIn, whoIs } from '../members/sessions';
import { Refusal } from '../store/refusal';
import { hashPassword, isPassword, newId } from '../store/secrets';
import type { Service } from '../store/service';
import { refuseTakenAddress } from './emailAddress';
import { followLink, sendLetter } from './letters';

export function accountEndpoints(service: Service, { open, member }: Endpoints) {
  const { store } = service;

  // The search for a retry has to come before the check for a taken address, since a retry's own
  // address is taken by then. Several families can share one request key, when the form was sent
  // again with a corrected address, so the members of all of them are searched for this address
  // and password.
  open(
    'POST /auth/register',
    { body: registerRequestSchema, reply: joinResponseSchema },
    (call) => {
      const { email, password, familyName, displayName, aliases, colorKey, requestKey } = call.body;
      // A retry of the same form after a lost response signs in to the same account. With another
      // address it is a new registration.
      const founder = store.families
        .where('requestKey', requestKey)
        .flatMap((family) => store.members.ofFamily(family.id))
        .find((one) => one.email === email && isPassword(password, one.passwordHash));
      if (founder) return signIn(service, founder.id);
      refuseTakenAddress(service, email, ' — войди или укажи другую');

      const familyId = newId();
      store.families.put({
        id: familyId,
        familyId,
        name: familyName,
        timezone: 'Europe/Moscow',
        createdAt: call.now.toISOString(),
        deletion: null,
        requestKey,
        rewardsStarted: false,
      });
      const me = addMember(
        service,
        familyId,
        {
          displayName,
          role: 'ADULT',
          email,
          emailLoginReady: true,
          aliases,
          colorKey: colorKey ?? 0,
        },
        { passwordHash: hashPassword(password), consent: consentNow(service) },
      );
      // The letter goes out, but the founder is signed in without waiting for the address to be
      // confirmed.
      sendLetter(service, 'verify', me);
      return signIn(service, me.id);
    },
  );

  open('POST /auth/login', { body: loginRequestSchema, reply: joinResponseSchema }, ({ body }) => {
    const [me] = store.members.where('email', body.email);
    // One answer for both cases, so that it doesn't reveal whether the address is registered.
    if (!me || !isPassword(body.password, me.passwordHash)) {
      throw new Refusal(403, 'Почта или пароль не подходят');
    }
    endOwnCodes(service, me.id);
    return signIn(service, me.id);
  });

  open(
    'POST /auth/app-enter',
    { body: appEnterRequestSchema, reply: joinResponseSchema },
    ({ body }) => signIn(service, followLink(service, 'enter', body.token).id),
  );

  member('GET /auth/me', { reply: meResponseSchema }, ({ me }) => whoIs(service, me));

  member(
    'POST /auth/logout',
    { body: logoutRequestSchema, reply: logoutResponseSchema },
    ({ session, me, body }) => {
      const device = body.pushDeviceToken && store.devices.get(body.pushDeviceToken);
      // The token comes from the request: a device of another member must stay registered.
      if (device && device.memberId === me.id) store.devices.remove(device.id);
      store.sessions.remove(session.id);
      store.joins.removeOfMember(me.id);
      return { loggedOut: true } as const;
    },
  );

  member('POST /auth/logout-all', { reply: logoutResponseSchema }, ({ me }) => {
    for (const { id } of store.sessions.where('memberId', me.id)) store.sessions.remove(id);
    for (const { id } of store.devices.where('memberId', me.id)) store.devices.remove(id);
    // Removing sessions isn't enough, as an unused sign-in link or messenger code could open a new
    // one.
    endWaysIn(service, me.id);
    // Wakes the member's long polls, so that the other phones notice at once.
    service.chatBell.emit(me.id);
    return { loggedOut: true } as const;
  });

  // Accepts a valid body and stores nothing.
  member('POST /auth/activity', { body: appActivityRequestSchema }, () => undefined);
}
