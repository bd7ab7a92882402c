/*
 * Runs the saving hooks of notes, tasks and the family memory on a test phone, and checks that one
 * member's edit doesn't wipe out what another has changed. `open` puts a known text into a record,
 * and its helpers then act on two sides: some write to or read from the service directly, the
 * others go through the hooks and their cache. The shared cases run for every entry of `PLACES`;
 * the last two tests cover the length limit and a task's participants. A `phone.break` has to be
 * set before the request that it should hit.
 */
import { MAX_NOTE_LENGTH } from '@/contracts/constants';
import { apiErrorMessage } from '../api/errors';
import { useFamilyMemory, useUpdateMemory } from '../family/memory';
import { actionToast, hideActionToast } from '../stores/actionToast';
import { openPhone } from '../testing/openPhone';
import { useNotes, useRewriteNote } from './notes';
import { useTasks, useUpdateTask } from './tasks';

vi.mock('../session/SessionProvider');

const FAMILY = '/calendar/families/demo-family';
const BOTH_SAVED = 'Текст успели изменить — обе правки сохранены';

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  // The toast is read without the phone, so one left by an earlier test would break the cases that
  // expect null.
  hideActionToast();
  phone = await openPhone();
});
afterEach(() => phone.close());

type Place = {
  list: string;
  one: string;
  field: 'text' | 'description';
  /**
   * `data` is unknown because the three hooks return different records; `shown` casts it to the
   * few fields it reads.
   */
  query: () => { data?: unknown; refetch: () => Promise<unknown> };
  save: (id: string, text: string, over: readonly string[]) => Promise<unknown>;
};

/**
 * Tasks are listed under one path but patched under another, which is why `list` and `one` are
 * separate.
 */
const PLACES: Record<string, Place> = {
  note: {
    list: `${FAMILY}/notes`,
    one: `${FAMILY}/notes`,
    field: 'text',
    query: useNotes,
    save: (id, text, over) => phone.use(useRewriteNote).mutateAsync({ id, text, over }),
  },
  'task’s note': {
    list: `${FAMILY}/tasks`,
    one: `${FAMILY}/events`,
    field: 'description',
    query: useTasks,
    // The patch has no participants, so the empty `participantIds` in `over` is never compared
    // with anything.
    save: (id, text, over) =>
      phone.use(useUpdateTask).mutateAsync({
        eventId: id,
        patch: { description: text },
        over: { participantIds: [], description: over },
      }),
  },
  'fact of the memory': {
    list: '/memory',
    one: '/memory',
    field: 'text',
    query: useFamilyMemory,
    save: (id, text, over) => phone.use(useUpdateMemory).mutateAsync({ id, patch: { text }, over }),
  },
};

/** A text that the whole family can edit. It says «паспорта», and Anna has it open. */
async function open(name: string) {
  const { list, one, field, query, save } = PLACES[name] as Place;
  // The answer wraps its array in a key that depends on the place, such as `tasks`, so the first
  // value is taken whatever its key.
  const read = async () => Object.values(await phone.talk.call(`GET ${list}`))[0] as Item[];
  type Item = { id: string } & Record<string, unknown>;
  // The id is fixed here, so later reads find the same record even if the list changes its order.
  const id = (await read())[0]?.id ?? '';
  const elsewhere = (text: string) => phone.talk.call(`PATCH ${one}/${id}`, { [field]: text });
  await elsewhere('паспорта');
  return {
    elsewhere,
    list,
    query,
    one: `${one}/${id}`,
    /** `edits`: hers that may not have been saved. */
    save: (text: string, ...edits: string[]) => save(id, text, ['паспорта', ...edits]),
    // Reads what the screen would show, including an optimistic edit. `stored` bypasses this
    // cache, so the two can differ while a save is on its way.
    shown: () => {
      const data = phone.use(query).data as Item[] | undefined;
      return data?.find((item) => item.id === id)?.[field];
    },
    stored: async () => (await read()).find((item) => item.id === id)?.[field],
  };
}

describe.each(Object.keys(PLACES))('a %s', (name) => {
  test('keeps the line that another phone has added, and says so', async () => {
    const text = await open(name);
    await text.elsewhere('паспорта\nаптечка');
    await text.save('паспорта\nкрем');
    expect(await text.stored()).toBe('паспорта\nаптечка\nкрем');
    expect(actionToast()?.text).toBe(BOTH_SAVED);
  });

  test('keeps the line that another phone adds while it is being saved', async () => {
    const text = await open(name);
    // Counting the PATCH requests tells when the save has already fetched the old text and sent
    // its merge. A change made before that would only repeat the previous test.
    const edits = async () =>
      (await phone.talk.call('GET /_test/requests?method=PATCH')).requests.length;
    const before = await edits();
    await phone.break({ path: text.one, method: 'PATCH', delayMs: 300 });
    const saving = text.save('паспорта\nкрем');
    await vi.waitFor(async () => expect(await edits()).toBe(before + 1));
    // The delayed request still names «паспорта» as the text it replaces, so it is overtaken and
    // `mergeAgain` has to fetch and merge once more.
    await text.elsewhere('паспорта\nаптечка');
    await saving;
    expect(await text.stored()).toBe('паспорта\nаптечка\nкрем');
    expect(actionToast()?.text).toBe(BOTH_SAVED);
  });

  test('keeps one’s own line if the list was fetched before it was saved, and not since', async () => {
    const text = await open(name);
    await phone.use(text.query).refetch();
    await phone.break({ path: text.one, method: 'PATCH', delayMs: 300 });
    const saving = text.save('паспорта\nкрем');
    await vi.waitFor(() => expect(text.shown()).toBe('паспорта\nкрем'));
    await phone.use(text.query).refetch();
    // The PATCH is still delayed, so this fetch brings the old text and overwrites the optimistic
    // one.
    expect(text.shown()).toBe('паспорта');
    // With the list failing from here on, the new line can only come back from the answer to the
    // PATCH.
    await phone.break({ path: text.list, method: 'GET', status: 503, times: null });
    await saving;
    expect(text.shown()).toBe('паспорта\nкрем');
  });

  test('is not merged with one’s own first edit after a lost response', async () => {
    const text = await open(name);
    // The edit is stored although its response is an error, so the member can't know whether it
    // was saved.
    await phone.break({ path: text.one, method: 'PATCH', status: 502, carriedOut: true });
    await text.save('паспорта, крем').catch(() => {});
    // The stored text equals her first edit, so `withOthersLines` moves the base from «паспорта»
    // to «паспорта, крем». Nothing of others is left to merge, and the text goes out as typed,
    // without a toast.
    await text.save('паспорта, шляпа', 'паспорта, крем');
    expect(await text.stored()).toBe('паспорта, шляпа');
    expect(actionToast()).toBeNull();
  });

  test('is not merged with one’s own first edit while that is being saved', async () => {
    const text = await open(name);
    await Promise.all([
      text.save('паспорта, крем'),
      text.save('паспорта, шляпа', 'паспорта, крем'),
    ]);
    expect(await text.stored()).toBe('паспорта, шляпа');
    expect(actionToast()).toBeNull();
  });

  test('keeps one’s first line if the next was typed over the text from before it', async () => {
    const text = await open(name);
    // The second save doesn't list the first among its edits, so «крем» counts as a line from
    // somebody else and is kept.
    await Promise.all([text.save('паспорта\nкрем'), text.save('паспорта\nшляпа')]);
    expect(await text.stored()).toBe('паспорта\nкрем\nшляпа');
  });

  test.each([
    ['are refused', 'PATCH', 2],
    ['find no connection', 'GET', 1],
  ])('has one’s last words if the edits that they began from %s', async (_how, method, times) => {
    const text = await open(name);
    // Fills the cache before the other phone's change, so the edits begin from a text without
    // «аптечка».
    await phone.use(text.query).refetch();
    await text.elsewhere('паспорта\nаптечка');
    const path = method === 'GET' ? text.list : text.one;
    await phone.break({ path, method, status: 503, times, delayMs: 100 });
    const edits = [
      text.save('билеты'),
      text.save('виза', 'билеты'),
      text.save('виза, крем', 'билеты', 'виза'),
    ];
    // Either of these may reject, and the last edit has to stay on the screen regardless.
    await Promise.allSettled(edits.slice(0, 2));
    expect(text.shown()).toBe('виза, крем');
    await edits[2];
    // If neither earlier edit was stored, the base stays «паспорта»: the last edit replaces that
    // line, and «аптечка» is kept below it.
    expect(await text.stored()).toBe('виза, крем\nаптечка');
  });

  test('is not saved over unseen changes if the stored text cannot be fetched', async () => {
    const text = await open(name);
    await phone.use(text.query).refetch();
    await text.elsewhere('паспорта\nаптечка');
    // The save fetches the stored text before it sends anything, so this failure ends it without a
    // PATCH.
    await phone.break({ path: text.list, method: 'GET', status: 503, message: 'Занято' });
    expect(await text.save('паспорта\nкрем').catch(apiErrorMessage)).toBe('Занято');
    expect(await text.stored()).toBe('паспорта\nаптечка');
  });
});

test('two edits that are too long together are not merged, and the error says by how much', async () => {
  const note = await open('note');
  // His text is 11 characters below the limit: 9 for the first line and its break, plus the limit
  // less 20. The merge adds a line break and her 20 characters, 21 in all, and so exceeds the
  // limit by 10.
  const his = `паспорта\n${'я'.repeat(MAX_NOTE_LENGTH - 20)}`;
  await note.elsewhere(his);
  expect(await note.save(`паспорта\n${'ю'.repeat(20)}`).catch(apiErrorMessage)).toBe(
    'Текст успели дополнить. Чтобы поместились обе правки, сократи свою на 10 символов',
  );
  expect(await note.stored()).toBe(his);
});

test('changes that two phones make to the participants of a task are merged', async () => {
  const task = async () => (await phone.talk.call(`GET ${FAMILY}/tasks`)).tasks[0];
  const { id } = await task();
  const [anna, konstantin, leva] = ['demo-anna', 'demo-konstantin', 'demo-leva'] as const;
  await phone.talk.call(`PATCH ${FAMILY}/events/${id}`, { participantIds: [konstantin] });
  // Compared with `over`, she added Leva, while the other phone removed Anna and added Konstantin.
  // All three changes survive. `description` can be empty because the patch has none to merge.
  await phone.use(useUpdateTask).mutateAsync({
    eventId: id,
    patch: { participantIds: [anna, leva] },
    over: { participantIds: [anna], description: [] },
  });
  expect((await task()).participantIds).toEqual([leva, konstantin]);
});
