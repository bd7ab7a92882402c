/*
 * Checks that a note whose saving seemed to fail is neither stored twice nor lost when its author
 * tries again. `LOST` lets the service store the note but not confirm it, and `BLIND` makes
 * reading the list fail, so that the hook can't find out what has happened. Faults are set before
 * the tries that they should hit, and in the end the list is read afresh and compared with what
 * should be there.
 */
import type { CreateNoteRequest, Note } from '@/contracts/lists';
import { openPhone } from '../testing/openPhone';
import { useCreateNote, useNotes } from './notes';

vi.mock('../session/SessionProvider');

const NOTES = '/calendar/families/*/notes';
const LOST = { path: NOTES, method: 'POST', status: 502, carriedOut: true };
const BLIND = { path: NOTES, method: 'GET', connection: 'drop' };

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  phone = await openPhone();
});
afterEach(() => phone.close());

/**
 * Looks the same to the sender, but nothing is stored.
 */
const NEVER_ARRIVED = { ...LOST, carriedOut: false };

// The family has a note «Код» already: it must not be taken for the new one. And a stored note must
// never be lost to another one that is typed into the same form.
test.each<[string, object[], string[], string[]]>([
  ['the answer is lost', [LOST], ['Код'], ['Код']],
  ['the answer is lost, and so is the look', [LOST, BLIND], ['Код', 'Код'], ['Код']],
  ['it never arrived', [NEVER_ARRIVED, BLIND], ['Код', 'Код — 12'], ['Код — 12']],
  ['it is corrected', [LOST, BLIND], ['Код 4417', 'Код 4471'], ['Код 4417', 'Код 4471']],
  [
    'its correction is lost, too',
    [LOST, BLIND, BLIND],
    ['Обувь — 31', 'Обувь — 36', 'Обувь — 36'],
    ['Обувь — 31', 'Обувь — 36'],
  ],
  [
    'another one begins alike, and the first is typed again',
    [LOST, BLIND],
    ['Позвонить Марине', 'Позвонить Марине Сергеевне', 'Позвонить Марине'],
    ['Позвонить Марине', 'Позвонить Марине Сергеевне'],
  ],
])('%s: there is one note of each text', async (_case, faults, tries, made) => {
  const read = async () => (await phone.use(useNotes).refetch()).data ?? [];
  await phone.use(useCreateNote).mutateAsync({ text: 'Код' });
  // Ids and not texts, because the «Код» made just now reads the same as the one to come.
  const before = new Set((await read()).map(({ id }) => id));

  // All tries go through one use of the hook, as in a form that stays open.
  const { mutateAsync: write } = phone.use(useCreateNote);
  // The faults are used up in turn. With `LOST, BLIND`, the first «Код» is stored, its answer is
  // lost and the look at the list fails. The second «Код» must then find that note, so one is left
  // and not two.
  for (const fault of faults) await phone.break(fault);
  // A try may well fail here; what counts is what the service has in the end.
  for (const text of tries) await write({ text }).catch(() => {});
  const found = (await read()).filter(({ id }: Note) => !before.has(id));
  expect(found.map(({ text }) => text)).toEqual(made);
});

test('a note that arrived unseen is hidden by a private retry, even if it is reopened and reworded', async () => {
  const known = (await phone.use(useNotes).refetch()).data?.length;
  // Uses the hook anew for each try, as if the editor had been reopened. Only the place connects
  // the tries.
  const write = (note: CreateNoteRequest) =>
    phone.use(() => useCreateNote('a new note')).mutateAsync(note);
  await phone.break(LOST);
  await phone.break(BLIND);
  await expect(write({ text: 'Спининг', visibility: 'FAMILY' })).rejects.toThrow();
  // The private retry has to hide the stored note by a PATCH. As this fails too, the hiding is
  // still due when the next try brings other words: that try must hide the first note and create
  // its own.
  await phone.break({ path: `${NOTES}/*`, method: 'PATCH', status: 502 });
  await expect(write({ text: 'Спининг', visibility: 'PRIVATE' })).rejects.toThrow();
  await write({ text: 'Спиннинг', visibility: 'PRIVATE' });
  const { data = [] } = await phone.use(useNotes).refetch();
  expect(data.slice(known)).toMatchObject([
    { text: 'Спининг', visibility: 'PRIVATE' },
    { text: 'Спиннинг', visibility: 'PRIVATE' },
  ]);
});

test('a note whose response is lost is created once, even after a failed refetch', async () => {
  const notes = phone.open(useNotes);
  await vi.waitFor(() => expect(notes.now.data).toBeDefined());
  const before = notes.now.data?.length ?? 0;
  // Used up by the refetch below, before `LOST` is set. The query then holds its old data together
  // with an error, which must not keep the new note from being recognised.
  await phone.break({ path: NOTES, method: 'GET', status: 502 });
  await notes.now.refetch();

  await phone.break(LOST);
  // Succeeds although the answer is lost, since this time the list can be read and shows the note.
  await phone.use(useCreateNote).mutateAsync({ text: 'Код' });
  expect((await notes.now.refetch()).data).toHaveLength(before + 1);
});

test('a note that was not saved can be saved after the same member signs in again', async () => {
  await phone.use(useNotes).refetch();
  const { mutateAsync: write } = phone.use(useCreateNote);
  await phone.break({ ...LOST, carriedOut: false });
  await phone.break(BLIND);
  await expect(write({ text: 'Код' })).rejects.toThrow();

  // `write` dates from before this and is used again after it. The try that was left unsettled
  // must not block the next one.
  await phone.signInAgain();
  await write({ text: 'Код — 12' });
  const { data = [] } = await phone.use(useNotes).refetch();
  expect(data.map(({ text }) => text)).toContain('Код — 12');
});
