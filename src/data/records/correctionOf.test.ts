/*
 * Checks that sending a record again leaves the right records in the service, without doubles or
 * exposed copies. `useCreateEvent` talks to the service of a phone opened for each test: a first
 * request goes out under one key, and the next one names it as `firstKey` beside a key of its own.
 * The hook then keeps, patches, replaces or leaves the earlier record, and the tests read the
 * result through `phone.talk`, past the hook.
 */
import type { CalendarEntry, CreateEventRequest } from '@/contracts/calendar';
import { api } from '../api';
import { openPhone } from '../testing/openPhone';
import { useCreateEvent } from './calendar';

vi.mock('../session/SessionProvider');

const EVENTS = '/calendar/families/*/events';

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  phone = await openPhone('2025-03-03T06:00:00.000Z');
});
afterEach(async () => {
  vi.restoreAllMocks();
  await phone.close();
});

const keyOf = (digit: number) => `app-${String(digit).repeat(32)}`;
/**
 * The hour isn't padded, so it needs two digits.
 */
const at = (hour: number) => `2025-03-04T${hour}:00:00.000Z`;

type Wish = Omit<CreateEventRequest, 'requestKey'>;
const massage: Wish = {
  recordType: 'EVENT',
  title: 'Массаж',
  startsAt: at(10),
  endsAt: at(12),
  allDay: false,
};
const someday: Wish = { recordType: 'TASK', title: 'Массаж', startsAt: null };
const told: Wish = {
  ...massage,
  location: 'Лесная, 12',
  description: 'Полотенце',
  participantIds: ['demo-konstantin'],
  visibility: 'PRIVATE',
};
const chore: Wish = {
  recordType: 'TASK',
  title: 'Убрать игрушки',
  startsAt: null,
  participantIds: ['demo-leva'],
  rewardStars: 1,
  needsCheck: true,
};

/** Tasks, too, with or without a day. */
async function recordsOf(wanted: string) {
  const list = (route: string) => phone.talk.call(`GET /calendar/families/demo-family/${route}`);
  const { events } = await list('events?from=2025-03-01T00:00:00.000Z&to=2025-04-01T00:00:00.000Z');
  const { tasks } = await list('tasks');
  const ids = [...events, ...tasks].flatMap(({ id, title }) => (title === wanted ? id : []));
  // A task with a day can come back in both lists.
  return [...new Set(ids)];
}

/**
 * Two records with the same content still differ in these two fields.
 */
const contentOf = ({ id, createdAt, ...content }: CalendarEntry) => content;

describe.each([true, false])('after a request without a response that arrived: %s', (arrived) => {
  test.each<[string, Wish, Wish]>([
    ['begins an hour later, and ends as before', massage, { ...massage, startsAt: at(11) }],
    ['is for the whole day', massage, { ...massage, startsAt: at(21), endsAt: null, allDay: true }],
    ['is an event, no task', someday, massage],
    ['is at a place, for somebody', massage, told],
    ['is neither at a place nor for anybody', told, massage],
    ['has a day, and more stars', chore, { ...chore, startsAt: at(15), rewardStars: 3 }],
  ])('the corrected record %s', async (_name, first, second) => {
    const create = phone.use(useCreateEvent).mutateAsync;
    // With `carriedOut` the record is stored and only the answer is lost. Without it, `firstKey`
    // is new to the service, so the next call creates the corrected record under that key.
    await phone.break({ path: EVENTS, method: 'POST', status: 502, carriedOut: arrived });
    await create({ ...first, requestKey: keyOf(1) }).catch(() => {});
    const correction = { requestKey: keyOf(2), firstKey: keyOf(1), isCorrected: true };
    const corrected = await create({ ...second, ...correction });

    expect(await recordsOf(second.title)).toEqual([corrected.id]);
    // A record made from scratch shows what the corrected one should hold. It has the same title,
    // so it must come after the count above.
    const anew = await create({ ...second, requestKey: keyOf(3) });
    expect(contentOf(corrected)).toMatchObject(contentOf(anew));
  });
});

test.each<[string, object]>([
  ['done', { done: true }],
  ['renamed', { title: 'Массаж для мамы' }],
  ['moved', { startsAt: at(18) }],
])('the same words are another record once the first one is %s', async (_name, patch) => {
  const create = phone.use(useCreateEvent).mutateAsync;
  const record = { ...someday, startsAt: at(10), allDay: false };
  const { id } = await create({ ...record, requestKey: keyOf(1) });
  const again = { ...record, requestKey: keyOf(2), firstKey: keyOf(1) };
  expect(await create(again)).toMatchObject({ id });
  await phone.talk.call(`PATCH /calendar/families/demo-family/events/${id}`, patch);
  const another = await create(again);
  expect(another).toMatchObject({ title: 'Массаж', startsAt: at(10), completedAt: null });
  // `firstKey` still leads to the changed record, but key 2 is known by now and returns the second
  // one instead of adding a third.
  expect(await create(again)).toEqual(another);
});

/**
 * Three Tuesdays and three Thursdays fit between the first lesson and `endsOn`, so the series has
 * six records.
 */
const weekly: Wish = { ...massage, repeat: { weekdays: [2, 4], endsOn: '2025-03-20' } };

// The last column has one visibility for each stored record. Another hour or a finished task makes
// the hook hide the first record and create a second, hence two; otherwise it patches the first,
// and for a series all its lessons.
test.each<[string, Wish, Partial<Wish>, object | null, string[]]>([
  ['once', massage, { description: 'Полотенце' }, null, ['PRIVATE']],
  ['every week', weekly, { description: 'Полотенце' }, null, Array(6).fill('PRIVATE')],
  ['at another hour', massage, { startsAt: at(11) }, null, ['PRIVATE', 'PRIVATE']],
  ['after somebody has done it', someday, {}, { done: true }, ['PRIVATE', 'PRIVATE']],
])('a record that is hidden now, %s, is visible to nobody else', async (...row) => {
  const [, first, changes, patch, stored] = row;
  const create = phone.use(useCreateEvent).mutateAsync;
  const { id } = await create({ ...first, requestKey: keyOf(1) });
  if (patch) await phone.talk.call(`PATCH /calendar/families/demo-family/events/${id}`, patch);
  const secret = { ...first, ...changes, visibility: 'PRIVATE', isExposed: true } as const;
  await create({ ...secret, requestKey: keyOf(2), firstKey: keyOf(1) });
  const records = await Promise.all(
    (await recordsOf(first.title)).map((one) =>
      phone.talk.call(`GET /calendar/families/demo-family/events/${one}`),
    ),
  );
  expect(records.map(({ visibility }) => visibility)).toEqual(stored);
  if (changes.description) {
    for (const one of records) expect(one).toMatchObject({ description: 'Полотенце' });
  }
});

test.each<[string, boolean, string]>([
  ['any other words', false, 'Экскурсия в музей'],
  ['other quotes, after a lost response', true, 'Музей "Космос".'],
])('a record is stored once if the service gives it %s', async (_name, isLost, title) => {
  // Taken before the spy replaces it, or the mock would call itself.
  const { createEvent } = api;
  vi.spyOn(api, 'createEvent').mockImplementation((token, familyId, record) =>
    // Its whole days begin at noon.
    createEvent(token, familyId, { ...record, title, startsAt: at(12) }),
  );
  const create = phone.use(useCreateEvent).mutateAsync;
  // `startOf` drops the hour of an all-day record, so 21:00 UTC here and the stored 12:00 UTC
  // count as the same start if both fall on one day in the record's time zone.
  const day = { startsAt: '2025-03-03T21:00:00.000Z', endsAt: null, allDay: true };
  const record = { ...massage, ...day, title: 'Музей  «Космос»', requestKey: keyOf(1) };
  if (isLost) {
    await phone.break({ path: EVENTS, method: 'POST', status: 502, carriedOut: true });
    await expect(create(record)).rejects.toThrow();
  }
  const retry = { ...record, requestKey: keyOf(2), firstKey: keyOf(1) };
  // After a lost response, the retry must recognise the stored title despite other quotes, spacing
  // and a full stop.
  const { id } = await create(isLost ? retry : record);
  expect(await recordsOf(title)).toEqual([id]);
});
