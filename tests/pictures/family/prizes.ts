/*
 * Describes pictures of the prizes on the family screen. A setting builds a family in the service
 * and returns one member's token, which `before` keeps as the page's session; `after` scrolls to
 * the heading and lets the scene act on the shelf. The settings pick the token at the very end, so
 * the same family can be shown through the eyes of an adult or of a child.
 */
import { conversationOf } from '../../../service/testing/conversation';
import { foundFamily } from '../../../service/testing/foundFamily';
import { DECISIONS, demoShelf, PRIZES, type Shelf, shelfOn, WISHES } from '../../family/shelf';
import type { FamilyService } from '../../familyService';
import { keepSession, MONDAY } from '../../people';
import type { Picture } from '../picture';

const LONG_NAME = 'Александра-Виктория Константиновна';
const LONG_PRIZE = 'Поездка в палеонтологический музей с ночёвкой у бабушки и пирогами с вишней';

/** Prepares the family, and returns the token of the member whose screen is shown. */
type Setting = (service: FamilyService) => Promise<string>;

const demo =
  (who: 'anna' | 'leva'): Setting =>
  async (service) => {
    const family = await demoShelf(service);
    // The six stars are given before the wish is made, so the child already has them at that
    // moment.
    await family.anna.call('POST /rewards/bonus', { memberId: 'demo-leva', delta: 6 });
    await family.wish('Час игры с папой');
    return family[who].token;
  };

const newFamily =
  (who: 'adult' | 'child', stars: number): Setting =>
  async (service) => {
    // The clock is moved before the family is founded, so its records begin at the same `MONDAY`
    // that `before` passes on with the session.
    await service.moveClock(MONDAY);
    const olga = await foundFamily(service.client);
    const child = await olga.addChild('Тимоша');
    // With zero stars no bonus is sent at all, which leaves the child without any entry and gives
    // the picture where nothing has started.
    if (stars > 0) await olga.call('POST /rewards/bonus', { memberId: child.id, delta: stars });
    return who === 'adult' ? olga.token : child.token;
  };

/** Six people, long words and large numbers. */
const crowd =
  (who: 'adult' | 'child'): Setting =>
  async (service) => {
    const { anna, idOf } = await demoShelf(service);
    const add = (displayName: string) =>
      anna.call('POST /families/members', { displayName, guardianConsent: true });
    await add('Ян');
    // Only this child joins, with the code of the invite, because the setting needs a token to act
    // and to be shown as them. The other added child stays without a session.
    const { member, invite } = await add(LONG_NAME);
    const body = { code: invite.code };
    const { token } = (await service.client.send('POST /auth/join-child', { body })).body;
    const { call } = conversationOf(service.client, token);

    await anna.call(`POST ${PRIZES}`, { title: LONG_PRIZE, price: 100, repeatable: false });
    await anna.call(`POST ${PRIZES}`, { title: 'Электросамокат', price: 1000 });
    // Three times 50 makes 150 stars: enough for the long-named prize at 100, far from the scooter
    // at 1000.
    for (let times = 0; times < 3; times++) {
      await anna.call('POST /rewards/bonus', { memberId: member.id, delta: 50 });
    }
    const prizeId = await idOf(LONG_PRIZE);
    // The goal and the wish are sent with the child's own token, not Anna's, and both name the
    // same prize.
    await call('POST /rewards/goal', { prizeId });
    await call(`POST ${WISHES}`, { prizeId });
    return who === 'adult' ? anna.token : token;
  };

const picture = (
  name: string,
  setting: Setting,
  next?: (shelf: Shelf, service: FamilyService) => Promise<unknown>,
): Picture => ({
  name: `prizes: ${name}`,
  route: '/family',
  // The token exists only once the setting has finished, so the family is complete before the page
  // gets its session.
  before: async (page, service) => keepSession(page, await setting(service), MONDAY),
  async after(page, service) {
    const shelf = shelfOn(page);
    // This waits for the heading, so pictures without `next` have a condition too. It runs before
    // `next`, which lets a scene such as the long shelf scroll further.
    await shelf.heading.evaluate((heading) => heading.scrollIntoView());
    await next?.(shelf, service);
  },
});

export const prizesPictures: Picture[] = [
  picture('not started', newFamily('adult', 0)),
  picture('one child', newFamily('adult', 3)),
  picture('board', demo('anna'), (shelf) => shelf.button('Вернуть').waitFor()),
  picture('six people', crowd('adult'), (shelf) => shelf.button('Вернуть').waitFor()),
  picture('long shelf', crowd('adult'), (shelf) =>
    shelf.button('Новый приз').evaluate((tile) => tile.scrollIntoView()),
  ),
  picture('answer refused', demo('anna'), async (shelf, service) => {
    // The same text is planted in the service and then looked for on the shelf, which proves that
    // the refusal came through.
    const message = 'Слишком часто, подожди минуту и попробуй снова';
    await service.spoil({ path: DECISIONS, status: 429, message });
    await shelf.button('Выдать').click();
    await shelf.text(message).waitFor();
  }),
  picture('new prize', demo('anna'), async (shelf) => {
    await shelf.button('Новый приз').click();
    await shelf.title.click();
  }),
  picture('sheet offline', crowd('adult'), async (shelf, service) => {
    // The name of the button includes the price set in `crowd`, so a change there has to be
    // repeated here. The sheet must be open before the service stops.
    await shelf.button(`${LONG_PRIZE}: 100 звёзд`).click();
    await service.stop();
    await shelf.button('Сохранить').click();
    await shelf.sheet.getByText(/интернет|связи/).waitFor();
  }),
  picture('child', demo('leva')),
  picture('child, no prizes', newFamily('child', 3)),
  picture('child, long words', crowd('child')),
];
