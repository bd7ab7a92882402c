/*
 * Checks the request built from a draft, from the fields of the sample event to the exact body or
 * the refusal message. The record bodies are also run through the request schema, so an
 * expectation that the contract would reject fails here too. Time zones are passed in explicitly,
 * since the same draft gives different instants in different zones.
 */
import { createEventRequestSchema } from '@/contracts/calendar';
import type { RecordDraft } from '@/time/recordForm/draft';
import { sampleDraft } from './phrase/sampleDraft';
import { quickRequest } from './request';

const requestKey = `app-${'0'.repeat(32)}`;
/**
 * The member's zone follows the phone's unless a test sets it apart.
 */
const requestOf = (
  fields: Partial<RecordDraft>,
  timeZone = 'Europe/Moscow',
  memberZone = timeZone,
) => quickRequest(sampleDraft(fields), { requestKey, timeZone, memberZone });

const stars = { stars: 2, needsCheck: false };
/**
 * Moscow is three hours ahead of UTC, so 10:00 there is 07:00 in UTC.
 */
const timed = { startsAt: '2025-03-05T07:00:00.000Z', allDay: false };
/**
 * A whole day starts at local midnight, which in Moscow is 21:00 UTC of the day before.
 */
const wholeDay = { startsAt: '2025-03-04T21:00:00.000Z', allDay: true };

// The weekdays are given as Friday and Monday and must come out sorted. From Wednesday, 5 March,
// the first match is Friday the 7th, so three months end on 7 June. The trip of three days ends at
// the midnight after 7 March.
test.each<[string, Partial<RecordDraft>, object]>([
  [
    'an event lasts an hour',
    { location: ' ', note: ' ' },
    { ...timed, endsAt: '2025-03-05T08:00:00.000Z' },
  ],
  [
    'an event with everything, but never with stars',
    {
      durationMin: 90,
      location: ' Школа ',
      note: ' Полис ',
      participantIds: ['lev'],
      reminders: [],
      onlyMine: true,
      reward: stars,
    },
    {
      ...timed,
      endsAt: '2025-03-05T08:30:00.000Z',
      location: 'Школа',
      description: 'Полис',
      participantIds: ['lev'],
      reminderOffsetsMin: [],
      visibility: 'PRIVATE',
    },
  ],
  [
    'a series ends three months after its first day',
    { time: null, repeat: [5, 1] },
    { ...wholeDay, repeat: { weekdays: [1, 5], endsOn: '2025-06-07' } },
  ],
  [
    'a trip lasts all of its days',
    { time: null, durationMin: 3 * 1440 },
    { ...wholeDay, endsAt: '2025-03-07T21:00:00.000Z' },
  ],
  [
    'a task has no end, no place, and without stars no repeat',
    {
      kind: 'task',
      durationMin: 30,
      location: 'Школа',
      repeat: [3],
      reward: { ...stars, stars: null },
    },
    { recordType: 'TASK', ...timed },
  ],
  [
    'an undated task has no reminders, and repeats for stars',
    { kind: 'task', day: null, time: null, reminders: [10], repeat: [3], reward: stars },
    {
      recordType: 'TASK',
      startsAt: null,
      repeat: { weekdays: [3], endsOn: null },
      rewardStars: 2,
      needsCheck: false,
    },
  ],
])('%s', (_, fields, expected) => {
  // The row is spread last, so it can replace a default such as the visibility.
  const body = {
    requestKey,
    recordType: 'EVENT',
    title: 'Врач',
    visibility: 'FAMILY',
    ...expected,
  };
  // A strict comparison also fails on keys that are present but undefined, which proves that empty
  // fields are really left out.
  expect(requestOf(fields)).toStrictEqual({ kind: 'record', body });
  expect(createEventRequestSchema.safeParse(body).error).toBeUndefined();
});

// Dubai is four hours ahead of UTC, so 10:00 becomes 06:00, while the whole day still starts at
// Moscow's midnight.
test("abroad, times are in the phone's zone and whole days in the member's zone", () => {
  const abroad = (fields: Partial<RecordDraft>) => requestOf(fields, 'Asia/Dubai', 'Europe/Moscow');
  const hour = { startsAt: '2025-03-05T06:00:00.000Z', allDay: false };
  expect(abroad({})).toMatchObject({ body: hour });
  expect(abroad({ time: null })).toMatchObject({ body: wholeDay });
});

// Undefined means that no choice was made, and then the items carry no visibility at all.
test.each([
  [undefined, {}],
  [true, { visibility: 'PRIVATE' }],
  [false, { visibility: 'FAMILY' }],
])('purchases carry their titles, and the choice «Только я»: %s', (onlyMine, seen) => {
  expect(requestOf({ kind: 'purchase', items: ['Молоко', 'Хлеб'], onlyMine })).toStrictEqual({
    kind: 'purchases',
    body: {
      items: [
        { title: 'Молоко', ...seen },
        { title: 'Хлеб', ...seen },
      ],
    },
  });
});

// The second row lacks both a title and a day: the title is asked for first.
test.each<[Partial<RecordDraft>, string]>([
  [{ kind: 'purchase' }, 'Напиши, что купить'],
  [{ title: ' ', day: null }, 'Напиши, что за событие'],
  [{ kind: 'task', title: '' }, 'Напиши, что за задача'],
  [{ day: null }, 'Выбери дату события'],
  // Samoa skipped this day.
  [{ day: { year: 2011, month: 12, day: 30 } }, 'Такой даты не существует — выберите другую'],
])('%j is refused with «%s»', (fields, message) => {
  expect(requestOf(fields, 'Pacific/Apia')).toEqual({ kind: 'error', message });
});
