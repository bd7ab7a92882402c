/*
 * Describes pictures of the shopping list. The page is signed in, the service is prepared and
 * `next` drives the list through `shopOn`. By default `fill` adds to the goods already there; a
 * scene's own `first` takes its place, so scenes that look for `LONG` must keep the default.
 */
import type { Page } from '@playwright/test';
import { DEMO_SECOND_ACCOUNT } from '../../../service/demo/demoFamily';
import type { FamilyService } from '../../familyService';
import { ADDRESS, goods, listed, PURCHASES, shopOn, stock } from '../../lists/shop';
import { askAsAnna, signIn } from '../../people';
import type { Picture } from '../picture';

const LONG = 'Безлактозное ультрапастеризованное молоко для бабушки, только не в стекле';

async function fill(service: FamilyService) {
  const ask = await askAsAnna(service);
  // The long item is added from the second account, so that Anna, whose page is shown, sees a
  // purchase of somebody else. The picture with another's sheet opens it.
  const token = await service.client.signIn(DEMO_SECOND_ACCOUNT);
  const body = { items: [{ title: LONG, details: 'две бутылки по полтора литра' }] };
  await service.client.send(`POST ${PURCHASES}/batch`, { token, body });
  // This one is added as Anna and is private, so the list holds an item of each kind.
  await ask('POST /purchases/batch', {
    items: [{ title: 'Подарок Косте', visibility: 'PRIVATE' }],
  });
  // The list is read after both additions. The pattern is case-sensitive and picks bread, eggs and
  // powder; milk stays unbought, because later scenes press it.
  for (const { id, title } of await listed(service)) {
    if (/Хлеб|Яйца|порошок/.test(title)) await ask(`PATCH /purchases/${id}`, { bought: true });
  }
}

type Scene = {
  first?: (service: FamilyService) => Promise<unknown>;
  next?: (shop: ReturnType<typeof shopOn>, service: FamilyService, page: Page) => Promise<unknown>;
};

const picture = (name: string, { first = fill, next }: Scene = {}): Picture => ({
  name: `purchases: ${name}`,
  route: ADDRESS,
  async before(page, service) {
    await signIn(page, service);
    await first(service);
  },
  // Without `next` nothing is awaited here; the loading scene uses this, as its list doesn't
  // arrive.
  after: async (page, service) => next?.(shopOn(page), service, page),
});

const spoiled = (fault: object) => (service: FamilyService) =>
  service.spoil({ path: PURCHASES, times: null, ...fault });

export const purchasesPictures: Picture[] = [
  picture('full', { next: (shop) => shop.newOne.waitFor() }),
  picture('empty', {
    // Stocks the shop with no goods at all, in place of `fill`.
    first: (service) => stock(service, []),
    next: (shop) => shop.field.waitFor(),
  }),
  picture('loading', { first: spoiled({ connection: 'stall' }) }),
  picture('failed', {
    first: spoiled({ status: 500, message: 'Что-то сломалось, уже чиним' }),
    // A trial click only checks that the button could be pressed. A real one would start another
    // attempt and might change the picture.
    next: (shop) => shop.button('Повторить').click({ trial: true }),
  }),
  picture('in the shop', {
    async next(shop, service) {
      // Planted when the page is already open and aimed at single purchases, so the list is there
      // and the press on the milk stays unanswered.
      await service.spoil({ path: `${PURCHASES}/*`, connection: 'stall', times: null });
      await shop.toggle.click();
      await shop.largeRow('Молоко').click();
    },
  }),
  picture('offline', {
    async next(shop, service, page) {
      // The row has to be loaded before the service stops; after that the press on its box is what
      // raises the alert.
      await shop.box('Молоко').waitFor();
      await service.stop();
      await shop.box('Молоко').click();
      await page.getByRole('alert').first().waitFor();
    },
  }),
  picture('refused', {
    async next(shop, service, page) {
      const path = `${PURCHASES}/batch`;
      // Two entries are registered for the same path, first one without a fault and then the
      // refusal with 429. Their order matters, so keep them apart and in this sequence.
      await service.spoil({ path });
      await service.spoil({ path, status: 429, message: 'Слишком часто, подожди минуту' });
      await shop.newOne.click();
      // One line for each purchase: `молоко` and then the goods, joined by line breaks and sent
      // with a single Enter.
      await shop.field.fill(['молоко', ...goods(64)].join('\n'));
      await shop.field.press('Enter');
      await page.getByText('Слишком часто').waitFor();
    },
  }),
  picture('sheet', { next: (shop) => shop.row('Молоко').click() }),
  picture("sheet of another's", { next: (shop) => shop.row(LONG).click() }),
];
