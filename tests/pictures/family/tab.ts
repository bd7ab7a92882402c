/*
 * Describes pictures of the family tab: settled, loading, failing and halfway through an
 * invitation. `picture` resets the service, prepares it, signs in the chosen member and drives the
 * tab through `doorOn`. `newFamily` takes another path for a family whose email is unproven: it
 * keeps the session of a freshly founded family, with no reset and no sign-in as a demo member.
 */
import type { Page } from '@playwright/test';
import {
  addChild,
  askAnnaTo,
  CHANGES,
  doorOn,
  foundUnproven,
  INVITES,
  JOINS,
  knock,
} from '../../family/door';
import type { FamilyService } from '../../familyService';
import { keepSession, leaveAnnaAndLeva, MONDAY, signInAs, type Who } from '../../people';
import type { Picture } from '../picture';

type Scene = {
  who?: Who;
  first?: (service: FamilyService) => Promise<unknown>;
  next: (door: ReturnType<typeof doorOn>, service: FamilyService, page: Page) => Promise<unknown>;
};

const picture = (name: string, { who = 'Анна', first, next }: Scene): Picture => ({
  name: `family tab: ${name}`,
  route: '/family',
  async before(page, service) {
    await service.reset(MONDAY);
    // Faults planted here are in force before the member signs in, so they already meet the first
    // requests of the tab.
    await first?.(service);
    await signInAs(who, page, service);
  },
  after: (page, service) => next(doorOn(page), service, page),
});

const shows =
  (text: string): Scene['next'] =>
  (_door, _service, page) =>
    page.getByText(text).first().waitFor();

const BROKEN = { status: 500, message: 'Что-то сломалось, уже чиним' };
/**
 * The paths that `spoiled` breaks together. The number of members must not depend on them, since
 * the loading picture waits for `4 человека` while all four are stalled.
 */
const ASKED = [JOINS, CHANGES, '/rewards', '/memory'];

const spoiled = (fault: object) => (service: FamilyService) =>
  Promise.all(ASKED.map((path) => service.spoil({ path, times: null, ...fault })));

/**
 * Two children on top of the four people of the demo family give the `6 человек` that the picture
 * waits for. The family gets a long name as well.
 */
async function growToSix(service: FamilyService) {
  const token = await service.client.signIn();
  await addChild(service, token, 'Максимилиан');
  await addChild(service, token, 'Александра-Виктория Константиновна');
  const body = { name: 'Соколовы-Преображенские и компания' };
  await service.client.send('PATCH /families/settings', { token, body });
}

/**
 * Fills two kinds of requests: one to leave and two to join. The first to knock bears the name of
 * a child already in the family.
 */
async function fillQueues(service: FamilyService) {
  await askAnnaTo(service, 'leave');
  await knock(service, 'Лёва');
  await knock(service, 'Александра-Виктория Константиновна');
}

/**
 * An empty `children` leaves the founder alone. Either way the picture waits for the demand to
 * prove the email, which has to occur just once on the page.
 */
const newFamily = (name: string, children: string[]): Picture => ({
  name: `family tab: ${name}`,
  route: '/family',
  async before(page, service) {
    await keepSession(page, await foundUnproven(service, children));
  },
  after: (page) => page.getByText('Сначала подтверди почту').waitFor(),
});

export const tabPictures: Picture[] = [
  picture('of an adult', { next: shows('Призы') }),
  picture('of a child', { who: 'Лёва', next: shows('Призы') }),
  picture('one child', { first: leaveAnnaAndLeva, next: shows('Призы') }),
  picture('six people', { first: growToSix, next: shows('6 человек') }),
  newFamily('alone and unproven', []),
  newFamily('unproven, consent lapsed', ['Соня']),
  picture('loading', { first: spoiled({ connection: 'stall' }), next: shows('4 человека') }),
  picture('failed', { first: spoiled(BROKEN), next: shows('Не удалось загрузить просьбы') }),
  picture('offline', {
    first: (service) => knock(service, 'Соня'),
    async next(door, service, page) {
      // The answer is awaited before the service stops, because the request has to be loaded for
      // anyone to answer it.
      await door.answer('Соня', 'Нет').waitFor();
      await service.stop();
      await door.answer('Соня', 'Даю согласие').click();
      // Waits for the request to leave the page, though the stopped service can't have received
      // the consent.
      await page.getByText('Просится в семью').waitFor({ state: 'detached' });
    },
  }),
  picture('requests', { first: fillQueues, next: shows('Без твоего ответа') }),
  picture('consents', {
    // The method is handed to `map` without its object, so it has to work without `this` and to
    // put up with the index and the array as further arguments.
    first: (service) => Promise.all(['demo-leva', 'demo-elizaveta'].map(service.lapseConsent)),
    next: shows('ТРЕБУЕТСЯ СОГЛАСИЕ'),
  }),
  picture('whom to call', {
    async next(door) {
      await door.call.click();
      await door.button(/^По ссылке/).waitFor();
    },
  }),
  picture('invite', {
    async next(door) {
      await door.askForCode();
      await door.code.waitFor();
    },
  }),
  picture('code not revoked', {
    async next(door, service, page) {
      await door.askForCode();
      // Only `DELETE` is broken, and only after the code was obtained, so the code is on screen
      // when revoking it fails.
      await service.spoil({ path: INVITES, method: 'DELETE', ...BROKEN });
      await door.revoke();
      await page.getByText(BROKEN.message).waitFor();
    },
  }),
  picture('name of a child', { next: (door) => door.openChildForm() }),
  picture('consent for a child', {
    async next(door) {
      await door.openChildForm();
      await door.nameChild('Соня');
      // The form asks for the name first; the consent is awaited only after the child has been
      // named.
      await door.consent.waitFor();
    },
  }),
];
