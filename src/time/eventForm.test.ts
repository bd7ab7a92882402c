/*
 * Checks how edits in the form turn into a patch for a stored record. One swimming record and a
 * form that matches it serve as the base; rows override a few fields on either side, and the
 * expected patch holds what differs from the record. Further tests cover the refusals and their
 * order, the hour that repeats in autumn, the quick day choices, the day label and the rounding of
 * a duration.
 */
import {
  durationMinOf,
  type EditedRecord,
  type EventForm,
  eventPatchFromForm,
  formDayLabel,
  quickDayOptions,
} from './eventForm';
import { wallFromDayKey } from './wallDate';

// An event on 5 March 2025 from 18:00 to 19:30 in Moscow, as the form opened it.
const swimming: EditedRecord = {
  title: 'Плавание',
  startsAt: '2025-03-05T15:00:00Z',
  endsAt: '2025-03-05T16:30:00Z',
  allDay: false,
  location: 'Бассейн',
  description: null,
  participantIds: ['lev'],
  reminderOffsetsMin: [10, 60],
};
/**
 * Mirrors `swimming` as Moscow wall time, with its null description as an empty string, so saving
 * it as it is must give an empty patch.
 */
const untouched: EventForm = {
  title: 'Плавание',
  date: wallFromDayKey('2025-03-05'),
  time: { hour: 18, minute: 0 },
  durationMin: 90,
  location: 'Бассейн',
  description: '',
  participantIds: ['lev'],
  timeZone: 'Europe/Moscow',
  reminderOffsetsMin: [10, 60],
};

/**
 * Overrides replace whole fields; those a row leaves out still match on both sides and must stay
 * out of the patch.
 */
const save = (record: Partial<EditedRecord>, form: Partial<EventForm>) =>
  eventPatchFromForm({ ...swimming, ...record }, { ...untouched, ...form });

const undated = { startsAt: null, endsAt: null, allDay: true };
const noDay = { date: null, time: null, durationMin: null };
/**
 * Clears the time and the length but keeps the day, unlike `noDay`.
 */
const allDay = { time: null, durationMin: null };
// 1 to 3 May; the end is the midnight after the last day.
const holiday = {
  startsAt: '2025-04-30T21:00:00Z',
  endsAt: '2025-05-03T21:00:00Z',
  allDay: true,
};

// Moscow is three hours ahead of UTC, so 17:30 is saved as 14:30Z, and the midnight that begins 5
// March as 21:00Z on the 4th. Another hour sends no end, because the length is still 90 minutes;
// another length sends nothing but the end.
test.each<[string, Partial<EditedRecord>, Partial<EventForm>, object]>([
  ['nothing', {}, {}, {}],
  ['blanks around the title', {}, { title: ' Плавание ' }, {}],
  ['somebody more', {}, { participantIds: ['lev', 'anna'] }, { participantIds: ['lev', 'anna'] }],
  [
    'only the title of a record that starts at 18:00:30',
    { startsAt: '2025-03-05T15:00:30Z', endsAt: '2025-03-05T16:30:30Z' },
    { title: 'Бассейн' },
    { title: 'Бассейн' },
  ],
  ['the place goes', {}, { location: ' ' }, { location: null }],
  [
    'an undated record gets a note',
    undated,
    { ...noDay, description: 'шапочка' },
    { description: 'шапочка' },
  ],
  [
    'another hour',
    {},
    { time: { hour: 17, minute: 30 } },
    { startsAt: '2025-03-05T14:30:00.000Z', allDay: false },
  ],
  ['another length', {}, { durationMin: 60 }, { endsAt: '2025-03-05T16:00:00.000Z' }],
  [
    'the time goes',
    {},
    allDay,
    { startsAt: '2025-03-04T21:00:00.000Z', allDay: true, endsAt: null },
  ],
  [
    'an all-day record gets a time',
    { startsAt: '2025-03-04T21:00:00Z', endsAt: null, allDay: true },
    { durationMin: 60 },
    { startsAt: '2025-03-05T15:00:00.000Z', allDay: false, endsAt: '2025-03-05T16:00:00.000Z' },
  ],
  [
    'a holiday of three days is put off by a day',
    holiday,
    { ...allDay, date: wallFromDayKey('2025-05-02') },
    { startsAt: '2025-05-01T21:00:00.000Z', allDay: true, endsAt: '2025-05-04T21:00:00.000Z' },
  ],
  ['a holiday stays where it is', holiday, { ...allDay, date: wallFromDayKey('2025-05-01') }, {}],
  [
    'reminders in another order',
    {},
    { reminderOffsetsMin: [60, 10] },
    { reminderOffsetsMin: [60, 10] },
  ],
])('only changed fields are saved: %s', (_, record, form, changes) => {
  expect(save(record, form)).toEqual({ patch: changes, error: null });
});

// Berlin clocks go back from 3:00 to 2:00 that night, so 00:30Z and 01:30Z both read 02:30. The
// form's reading converts to just one instant, yet each record must keep its own.
test('a start in the repeated hour of an autumn night stays where it is', () => {
  const night = { startsAt: '2024-10-27T01:30:00Z', endsAt: null };
  for (const startsAt of ['2024-10-27T00:30:00Z', night.startsAt]) {
    const { patch } = save(
      { ...night, startsAt },
      {
        date: wallFromDayKey('2024-10-27'),
        time: { hour: 2, minute: 30 },
        durationMin: null,
        timeZone: 'Europe/Berlin',
      },
    );
    expect(patch).toEqual({});
  }
});

// Some rows hold two mistakes to fix which error wins: an empty title before a missing date, a
// missing date before a long location, a long title before a long location. Samoa skipped 30
// December 2011 when it moved across the date line, so that day has no instant.
test.each<[string, Partial<EditedRecord>, Partial<EventForm>]>([
  ['Напиши, что за запись', {}, { title: '  ', date: null }],
  ['Запись не может остаться без даты', {}, { ...noDay, location: 'м'.repeat(201) }],
  [
    'Такой даты не существует — выберите другую',
    {},
    { date: wallFromDayKey('2011-12-30'), timeZone: 'Pacific/Apia' },
  ],
  ['Название — не больше 200 символов', {}, { title: 'п'.repeat(201), location: 'м'.repeat(201) }],
  ['Заметки — не больше 2000 символов', {}, { description: 'з'.repeat(2001) }],
])('an invalid form gives the error «%s»', (error, record, form) => {
  expect(save(record, form)).toEqual({ patch: null, error });
});

test('a text that is too long is refused only if it was changed', () => {
  const description = 'з'.repeat(2001);
  expect(save({ description }, { description }).error).toBeNull();
  expect(save({}, { description: 'з'.repeat(2000) }).error).toBeNull();
});

// 7 March 2025 is a Friday, so tomorrow and Saturday are both the 8th. On the 8th itself the
// Saturday choice is the 15th, the same day as in a week.
test.each([
  ['2025-03-07', ['2025-03-07', '2025-03-08', '2025-03-08', '2025-03-14']],
  ['2025-03-08', ['2025-03-08', '2025-03-09', '2025-03-15', '2025-03-15']],
])('quick choices of a day on %s', (today, days) => {
  expect(quickDayOptions(wallFromDayKey(today)).map(({ wall }) => wall)).toEqual(
    days.map(wallFromDayKey),
  );
});

// The year appears only when it differs from today's. 30 December gets a weekday and a date
// because «вчера» is not among the words this label allows.
test.each([
  ['2025-12-31', 'Сегодня'],
  ['2026-01-01', 'Завтра'],
  ['2026-01-02', 'Пт, 2 января 2026'],
  ['2025-12-30', 'Вт, 30 декабря'],
])('label of %s on New Year’s Eve: %s', (day, label) => {
  expect(formDayLabel(wallFromDayKey(day), wallFromDayKey('2025-12-31'))).toBe(label);
});

test('a duration is rounded to whole minutes; an event without a length has none', () => {
  const start = Date.parse('2025-03-05T15:00Z');
  expect(durationMinOf(start, start + 89.6 * 60_000)).toBe(90);
  expect(durationMinOf(start, start)).toBeNull();
  expect(durationMinOf(start, null)).toBeNull();
});
