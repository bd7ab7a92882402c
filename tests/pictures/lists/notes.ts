/*
 * Describes pictures of the wall of notes and of the editor. The page is signed in before the
 * service is prepared, and `next` then brings the wall or the editor to the wanted state. `fill`
 * is the default preparation; a scene with its own `first` does without those notes. `inEditor`
 * builds on `picture` and relies on `fill`, because it opens the long note planted there.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../../familyService';
import { clearWall, editorOf, idOf, NEW_NOTE, NOTES, notesOn, WALL } from '../../lists/wall';
import { askAsAnna, signIn } from '../../people';
import type { Picture } from '../picture';

const TITLE = 'Достопримечательности, которые обещали показать детям на каникулах';
/**
 * The title is the first line of the text, and `inEditor` finds the card by it. Fourteen equal
 * lines follow to make the note long.
 */
const LONG = `${TITLE}\n${'Палеонтологический музей — по средам закрыт, билеты только на сайте.\n'.repeat(14)}`;
const GIFT = 'Подарок Косте\nСпиннинг, спросить у Серёжи какой';

async function fill(service: FamilyService) {
  const ask = await askAsAnna(service);
  await ask('POST /notes', { text: 'Wi-Fi на даче\nhttps://router.example/very-long-address' });
  await ask('POST /notes', { text: 'Пароль от дневника', visibility: 'PRIVATE' });
  await ask('POST /notes', { text: LONG });
  await ask('POST /notes', { text: GIFT, visibility: 'PRIVATE' });
  // Pinning is a separate request, since the id can be looked up only after the note has been
  // created.
  await ask(`PATCH /notes/${await idOf(service, GIFT)}`, { pinned: true });
}

/**
 * The result is `unknown`, so a scene may return a promise or nothing; the callers await it either
 * way.
 */
type Next = (notes: ReturnType<typeof notesOn>, service: FamilyService, page: Page) => unknown;
type Scene = { route?: string; first?: (service: FamilyService) => Promise<unknown>; next?: Next };

const picture = (name: string, { route = WALL, first = fill, next }: Scene = {}): Picture => ({
  name: `notes: ${name}`,
  route,
  async before(page, service) {
    await signIn(page, service);
    await first(service);
  },
  // Being `async`, this gives a promise even for scenes without `next`, such as the loading one.
  after: async (page, service) => next?.(notesOn(page), service, page),
});

const inEditor = (name: string, next?: Next) =>
  picture(name, {
    async next(notes, service, page) {
      await notes.card(TITLE).click();
      // Hovering waits until the button is there and steady, so the editor is open before the
      // scene goes on. It also takes the pointer off the place of the card.
      await notes.back.hover();
      await next?.(notes, service, page);
    },
  });

const spoiled = (fault: object) => (service: FamilyService) =>
  service.spoil({ path: NOTES, times: null, ...fault });
const broken = spoiled({ status: 500, message: 'Что-то сломалось, уже чиним' });

/**
 * The text must match a single element. Case doesn't matter to `getByText`, so `Повторить` and
 * `повторить` find the same words.
 */
const until =
  (text: string): Next =>
  (_notes, _service, page) =>
    page.getByText(text).waitFor();

export const notesPictures: Picture[] = [
  picture('full', { next: (notes) => notes.tile.waitFor() }),
  picture('empty', { first: clearWall, next: (notes) => notes.tile.waitFor() }),
  picture('loading', { first: spoiled({ connection: 'stall' }) }),
  picture('failed', { first: broken, next: until('Повторить') }),
  picture('nothing found', { next: (notes) => notes.search.fill('гараж') }),
  picture('new', { route: NEW_NOTE }),
  picture('note failed', { route: editorOf('any'), first: broken, next: until('повторить') }),
  picture('note gone', { route: editorOf('gone'), next: until('Заметка не найдена') }),
  inEditor('reminded', async (notes, _service, page) => {
    // The pin and the reminder are set one after the other, and the picture waits for the
    // confirmation of the reminder, which comes last.
    await notes.pin.click();
    await notes.button('Напомнить').click();
    await notes.button('Завтра, 09:00').click();
    await page.getByText('Напомню завтра').waitFor();
  }),
  inEditor('offline', async (notes, service, page) => {
    // The note is already open, so only the saving fails. `last()` picks one message in case
    // several mention the internet.
    await service.stop();
    await notes.field.fill('Музей');
    await notes.done.click();
    await page
      .getByText(/интернет/)
      .last()
      .waitFor();
  }),
  inEditor('left offline', async (notes, service, page) => {
    // The delay of 700 ms leaves time to go back while the saving is still under way, so the
    // failure is reported after the editor has been left. The pattern covers single notes and not
    // the path of the wall itself.
    await service.spoil({ path: `${NOTES}/*`, connection: 'drop', times: null, delayMs: 700 });
    await notes.field.fill('Музей');
    await notes.done.click();
    await notes.back.click();
    await page.getByText('Не сохранилось').waitFor();
  }),
  inEditor('to a task', (notes) => notes.button('Сделать задачей').click()),
  inEditor('to a reminder', (notes) => notes.button('Напомнить').click()),
];
