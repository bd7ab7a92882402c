/*
 * Gives the tests of the notes wall their two sides: locators for what a page shows, and requests
 * that read or delete notes on the service. The service helpers ask as Анна and build on
 * `storedNotes`, which fetches the list anew at each call. `manyNotes` merely builds objects and
 * stores nothing.
 */
import type { Page } from '@playwright/test';
import type { Note } from '../../src/contracts/lists';
import type { FamilyService } from '../familyService';
import { askAsAnna, FAMILY } from '../people';

export const WALL = '/lists?tab=notes';
export const NEW_NOTE = '/compose?mode=note';
export const NOTES = `${FAMILY}/notes`;

/** A pinned note of Анна's. */
export const CODE = 'Код домофона у бабушки — 7314';
/** A note of Константин's. */
export const SIZES = 'Размеры для заказа: Лёва — 146, обувь 35. Лиза — 122, обувь 30.';

/**
 * Locators look for their element when they are used, so this can be called before the wall is
 * open.
 */
export function notesOn(page: Page) {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  return {
    button,
    cards: page.getByRole('button', { name: /^Заметка[,:]/ }),
    // Flags stand between the word and the colon: `card('A', 'b')` looks for «Заметка, b: A», and
    // without flags for «Заметка: A». The name must match in full.
    card: (title: string, flags = '') => button(`Заметка${flags && `, ${flags}`}: ${title}`),
    tile: button('Новая заметка'),
    search: page.getByLabel('Поиск по заметкам'),
    field: page.getByLabel('Текст заметки'),
    done: button('Готово').first(),
    back: button('Назад'),
    pin: page.getByRole('switch', { name: 'Закрепить заметку' }),
    onlyMine: page.getByRole('switch', { name: 'Только я' }),
    sheet: (title: string) => page.getByRole('dialog', { name: title }),
    /** Opens the sheet and confirms it. */
    makeTask: async () => {
      await button('Сделать задачей').click();
      // The button that confirms has the same name as the one that opens the sheet, so it is
      // looked for inside the dialog.
      const sheet = page.getByRole('dialog', { name: 'Сделать задачей' });
      await sheet.getByRole('button', { name: 'Сделать задачей' }).click();
    },
  };
}

export const storedNotes = async (service: FamilyService): Promise<Note[]> =>
  (await (await askAsAnna(service))('GET /notes')).notes;

/**
 * The text must match in full, and the first of several equal notes wins. Throwing names the
 * missing text at once, where an undefined id would fail later and less clearly.
 */
export async function idOf(service: FamilyService, text: string) {
  const note = (await storedNotes(service)).find((one) => one.text === text);
  if (!note) throw new Error(`no note says «${text}»`);
  return note.id;
}

/** The bodies of the requests that changed or deleted a note. */
export const sentToNotes = async (service: FamilyService, method: 'PATCH' | 'DELETE') =>
  (await service.requests('', method))
    .filter(({ path }) => path.startsWith(NOTES))
    .map(({ body }) => body);

export const editorOf = (noteId: string) => `${NEW_NOTE}&noteId=${noteId}`;

/**
 * The list is read once, and the notes are then deleted one after another.
 */
export async function clearWall(service: FamilyService) {
  const ask = await askAsAnna(service);
  for (const { id } of await storedNotes(service)) await ask(`DELETE /notes/${id}`);
}

/** Notes of all heights, newest first. The service itself would limit their number. */
export const manyNotes = (count: number): Note[] =>
  Array.from({ length: count }, (_, at) => ({
    id: `${at}`,
    text: `№${at} ${'Щи да каша '.repeat(at % 3)}\n${'ключи лежат у соседки, '.repeat((at % 7) ** 2)}`,
    authorMemberId: null,
    visibility: at % 11 === 5 ? 'PRIVATE' : 'FAMILY',
    pinnedAt: null,
    createdAt: new Date(Date.UTC(2026, 0, 1) - at * 3_600_000).toISOString(),
  }));
