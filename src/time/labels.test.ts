/*
 * Pins the Russian texts for days, for the start and end of a record, for its source and for
 * greetings. Many rows sit on a boundary, such as midnight in Moscow or the turn of a year. The
 * last test feeds date labels to the phrase parser, so a change of wording in those labels must
 * remain readable there.
 */
import { formatDateTime } from '@/contracts/rules/formats';
import { titleWithout } from '@/contracts/rules/phrase/language/title';
import { parseWhenText } from '@/contracts/rules/phrase/when/parseWhenText';
import { asUtc } from '@/contracts/rules/zonedTime';
import {
  calendarLabels,
  dayEndLabel,
  dayMonthLabel,
  dayMonthShort,
  dayStartLabel,
  greeting,
  monthTitle,
  numericDateLabel,
  relativeDayLabel,
  weekdayDateLabel,
  weekdayDateShort,
  weekdayShort,
  weekdayTitle,
} from './labels';
import { addWallDays, dayKey, dayKeyOfInstant, type WallDate } from './wallDate';

const MOSCOW = { timeZone: 'Europe/Moscow' };
const wednesday = { year: 2025, month: 3, day: 5 };

// The second argument is the current year: 5 March 2025 carries its year when seen from 2026 and
// drops it when seen from 2025.
test.each([
  [weekdayShort(3), 'СР'],
  [weekdayShort(0), 'ВС'],
  [weekdayTitle(wednesday), 'Среда'],
  [dayMonthLabel(wednesday), '5 марта'],
  [dayMonthShort(wednesday, 2025), '5 мар'],
  [dayMonthShort(wednesday, 2026), '5 мар 2025'],
  [weekdayDateShort({ year: 2025, month: 5, day: 18 }, 2025), 'вс, 18 мая'],
  [weekdayDateLabel(wednesday, 2025), 'Ср, 5 марта'],
  [weekdayDateLabel({ year: 2026, month: 1, day: 1 }, 2025), 'Чт, 1 января 2026'],
  [monthTitle(wednesday), 'Март 2025'],
])('the date label «%s»', (label, expected) => {
  expect(label).toBe(expected);
});

// 21:30Z on 1 January is already the 2nd in Moscow. Today therefore begins at 21:00Z, and 20:59Z
// is yesterday although the UTC date is the same.
test.each([
  ['2026-01-01T21:00Z', 'сегодня'],
  ['2026-01-01T20:59Z', 'вчера'],
  ['2025-12-31T09:00Z', '31 дек 2025'],
  ['2026-01-03T09:00Z', '3 янв'],
])('the day of %s, as seen on 2 January at 00:30: %s', (instant, label) => {
  expect(relativeDayLabel(instant, '2026-01-01T21:30Z', MOSCOW.timeZone)).toBe(label);
});

// 5 March begins at 21:00Z on the 4th. A start on a later day still gives a clock time; only
// earlier days are named or dated.
test.each([
  ['2025-03-05T06:00Z', '09:00'],
  ['2025-03-06T06:00Z', '09:00'],
  ['2025-03-04T20:59Z', 'вчера'],
  ['2025-03-03T06:00Z', 'с 03.03'],
  [null, 'весь день'],
])('a record that starts at %s is labelled on 5 March with «%s»', (start, label) => {
  expect(dayStartLabel(start, wednesday, MOSCOW)).toBe(label);
});

// With `false`, «вчера» and «завтра» give way to a date or a weekday, since they would be counted
// from the shown day and not from the real today. 21:00Z is the midnight that closes 5 March, so
// it gets no weekday; half an hour later it is Thursday.
test.each([
  ['2025-03-04T20:59Z', '2025-03-05T15:00Z', 'с 04.03', 'до 18:00'],
  ['2025-03-05T06:00Z', '2025-03-05T21:00Z', '09:00', 'до 00:00'],
  ['2025-03-05T06:00Z', '2025-03-05T21:30Z', '09:00', 'до чт 00:30'],
])('labels on 5 March, if not today, from %s until %s: %s, %s', (start, end, from, until) => {
  expect(dayStartLabel(start, wednesday, MOSCOW, false)).toBe(from);
  expect(dayEndLabel(end, wednesday, MOSCOW, false)).toBe(until);
});

test.each([
  ['2025-03-05T15:00Z', 'до 18:00'],
  ['2025-03-05T21:00Z', 'до 00:00'],
  ['2025-03-05T21:30Z', 'до завтра 00:30'],
  ['2025-03-07T06:00Z', 'до 07.03'],
])('a record that ends at %s is labelled on 5 March with «%s»', (end, label) => {
  expect(dayEndLabel(end, wednesday, MOSCOW)).toBe(label);
});

// 21:30Z on the 4th is 00:30 on the 5th in Moscow. The double cast gets an unknown kind past the
// types to reach the fallback word.
test.each([
  ['VOICE', null, 'Голосовое · 5 марта'],
  ['FORWARD', 'Анна', 'Анна · пересланное сообщение · 5 марта'],
  ['NEWER KIND' as string as 'OTHER', 'Анна', 'Анна · запись · 5 марта'],
] as const)('source label of a record made from a %s by %s', (kind, author, label) => {
  const source = { kind, senderId: null, receivedAt: '2025-03-04T21:30:00Z' };
  expect(calendarLabels('Europe/Moscow').sourceLabel(source, author)).toBe(label);
});

// Night lies at both ends of the clock: 22 and 4 share a greeting, and 5 is already morning.
test.each([
  [4, 'Доброй ночи'],
  [5, 'Доброе утро'],
  [12, 'Добрый день'],
  [17, 'Добрый вечер'],
  [22, 'Доброй ночи'],
])('greeting at %i o’clock', (hour, text) => {
  expect(greeting({ hour })).toBe(text);
});

// Passing 0 as the current year matches no day, so that label always includes its year; passing
// `day.year` leaves it out.
test.each([
  ['5 марта', dayMonthLabel],
  ['5 мар', (day) => dayMonthShort(day, day.year)],
  ['ср, 5 мар 2025', (day) => weekdayDateShort(day, 0)],
  ['Ср, 5 марта', (day) => weekdayDateLabel(day, day.year)],
  ['05.03', numericDateLabel],
  ['ср, 5 мар., 18:00', (day) => formatDateTime(asUtc({ ...day, hour: 18 }), 'UTC')],
] satisfies [string, (day: WallDate) => string][])(
  'a typed date label like «%s» is parsed as its own day, all year round',
  (_, labelOf) => {
    // Counting from the day of `now` to 4 March 2026 meets each day and month once, so a label
    // without a year has a single coming date to match.
    for (let days = 0; days < 365; days++) {
      const day = addWallDays({ year: 2025, month: 3, day: 5 }, days);
      const label = labelOf(day);
      const parsed = parseWhenText(`${label} врач`, {
        now: '2025-03-05T07:00:00Z',
        timeZone: 'UTC',
      });
      // The label is passed as the message because the loop would otherwise hide which day failed.
      expect(parsed && dayKeyOfInstant(parsed.startsAt, { timeZone: 'UTC' }), label).toBe(
        dayKey(day),
      );
      // Removing the fragments the parser recognised must leave just the other word. A label it
      // cannot read has already failed above.
      expect(titleWithout(`${label} врач`, parsed?.fragments ?? [])).toBe('Врач');
    }
  },
);
