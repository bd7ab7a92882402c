import type { Note } from '@/contracts/lists';
import { openPhone } from '../testing/openPhone';
import { useCreateNote, useNotes } from './notes';

vi.mock('../session/SessionProvider');

const NOTES = '/calendar/families/*/notes';
const LOST = { path: NOTES, method: 'POST', status: 502, carriedOut: true };
const BLIND = { path: NOTES, method: 'GET', connection: 'drop' };
const CORRECTION_LOST = { path: `${NOTES}/*`, method: 'PATCH', status: 502, carriedOut: true };

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  phone = await openPhone();
});
afterEach(() => phone.close());

// The family has a note «Код» already: it must not be taken for the new one.
test.each<[string, object[], string[]]>([
  ['the answer is lost', [LOST], ['Код']],
  ['the answer is lost, and so is the look', [LOST, BLIND], ['Код', 'Код']],
  ['it is reworded after that', [LOST, BLIND], ['Код', 'Код — 12']],
  ['its correction is lost, too', [LOST, BLIND, CORRECTION_LOST], ['Код', 'Код — 12']],
  ['the request never arrived', [{ ...LOST, carriedOut: false }], ['Код', 'Код — 12']],
])('%s: there is one new note, with the latest words', async (_case, faults, tries) => {
  const read = async () => (await phone.use(useNotes).refetch()).data ?? [];
  await phone.use(() => useCreateNote('old')).mutateAsync({ text: 'Код' });
  const before = new Set((await read()).map(({ id }) => id));

  const { mutateAsync: write } = phone.use(() => useCreateNote(`form ${_case}`));
  for (const fault of faults) await phone.break(fault);
  for (const text of tries) await write({ text }).catch(() => {});
  const made = (await read()).filter(({ id }: Note) => !before.has(id));
  expect(made.map(({ text }) => text)).toEqual(tries.slice(-1));
});

// The stored note must never be lost to another one that is typed into the same form.
test.each([
  ['corrected', 'Код от ворот 4417', 'Код от ворот 4471', 'open', 1],
  ['typed over', 'Код от дачи 5520', 'Корм коту', 'open', 2],
  ['continued', 'Код сейфа 12', 'Код сейфа 12, под полкой', 'reopened', 1],
  ['typed over', 'Обувь Лизы — 31', 'Обувь Лёвы — 36', 'reopened', 2],
])('a note that arrived unseen is %s: «%s», «%s» in the %s editor', async (...given) => {
  const [, first, second, editor, count] = given;
  await phone.use(useNotes).refetch();
  const open = () => phone.use(() => useCreateNote(first)).mutateAsync;
  const write = open();
  await phone.break(LOST);
  await phone.break(BLIND);
  await expect(write({ text: first })).rejects.toThrow();
  await (editor === 'open' ? write : open())({ text: second });
  const { data = [] } = await phone.use(useNotes).refetch();
  expect(data.slice(2).map(({ text }) => text)).toEqual([first, second].slice(-count));
});

test('a note that arrived unseen is replaced by its correction, even from the reopened editor', async () => {
  await phone.use(useNotes).refetch();
  const open = () => phone.use(() => useCreateNote('twice corrected')).mutateAsync;
  const write = open();
  await phone.break(LOST);
  await phone.break(BLIND);
  await expect(write({ text: 'Код от ворот 4417' })).rejects.toThrow();
  await phone.break(BLIND);
  await expect(write({ text: 'Код от ворот 4471' })).rejects.toThrow();
  await open()({ text: 'Код от ворот 4471' });
  const { data = [] } = await phone.use(useNotes).refetch();
  expect(data.slice(2).map(({ text }) => text)).toEqual(['Код от ворот 4471']);
});

test('a note whose response is lost is created once, even after a failed refetch', async () => {
  const notes = phone.open(useNotes);
  await vi.waitFor(() => expect(notes.now.data).toBeDefined());
  const before = notes.now.data?.length ?? 0;
  await phone.break({ path: NOTES, method: 'GET', status: 502 });
  await notes.now.refetch();

  await phone.break(LOST);
  await phone.use(() => useCreateNote('after a failed refresh')).mutateAsync({ text: 'Код' });
  expect((await notes.now.refetch()).data).toHaveLength(before + 1);
});

test('a note that was not saved can be saved after the same member signs in again', async () => {
  await phone.use(useNotes).refetch();
  const { mutateAsync: write } = phone.use(() => useCreateNote('before and after'));
  await phone.break({ ...LOST, carriedOut: false });
  await phone.break(BLIND);
  await expect(write({ text: 'Код' })).rejects.toThrow();

  await phone.signInAgain();
  await write({ text: 'Код — 12' });
  const { data = [] } = await phone.use(useNotes).refetch();
  expect(data.map(({ text }) => text)).toContain('Код — 12');
});
