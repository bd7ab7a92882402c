/*
 * Checks the Russian date and time formats against fixed texts, and then names of months, weekdays
 * and time zones against those of `Intl`.
 */
import {
  formatDate,
  formatDateTime,
  formatDateTimeZone,
  formatDayLabel,
  formatTime,
} from './formats';

// Moscow is three hours ahead of UTC, so in the last row 21:00 on 31 December becomes midnight on
// 1 January: day, month and year all change.
test.each([
  ['2025-03-04T06:05:00Z', '4 марта', '09:05', 'вт, 4 мар.', 'вт, 4 мар., 09:05'],
  ['2025-05-09T15:30:00Z', '9 мая', '18:30', 'пт, 9 мая', 'пт, 9 мая, 18:30'],
  ['2025-09-01T04:00:00Z', '1 сентября', '07:00', 'пн, 1 сент.', 'пн, 1 сент., 07:00'],
  ['2025-12-31T21:00:00Z', '1 января', '00:00', 'чт, 1 янв.', 'чт, 1 янв., 00:00'],
])('%s formatted in Moscow time', (instant, ...texts) => {
  // The order has to match the text columns of the table.
  const formats = [formatDate, formatTime, formatDayLabel, formatDateTime];
  expect(formats.map((format) => format(instant, 'Europe/Moscow'))).toEqual(texts);
});

test('names of months and weekdays match those of Intl in Russian', () => {
  for (let month = 0; month < 12; month++) {
    // Months count from 0 in `Date.UTC`, so the dates run from 1 January and 2 February to 12
    // December.
    const instant = new Date(Date.UTC(2025, month, month + 1, 12));
    const piece = (options: Intl.DateTimeFormatOptions) =>
      new Intl.DateTimeFormat('ru-RU', { timeZone: 'UTC', ...options }).format(instant);
    expect(formatDate(instant, 'UTC')).toBe(piece({ day: 'numeric', month: 'long' }));
    const day = piece({ day: 'numeric', month: 'short' });
    expect(formatDayLabel(instant, 'UTC')).toBe(`${piece({ weekday: 'short' })}, ${day}`);
  }
});

test.each(['Europe/Moscow', 'UTC', 'GMT', 'Africa/Abidjan', 'America/St_Johns', 'Asia/Kolkata'])(
  'the name of the time zone matches that of Intl in Russian: %s',
  (zone) => {
    const instant = new Date('2025-03-04T06:05:00Z');
    // Only the zone's part is taken, since the formatter also returns the date.
    const name = new Intl.DateTimeFormat('ru-RU', { timeZone: zone, timeZoneName: 'short' })
      .formatToParts(instant)
      .find(({ type }) => type === 'timeZoneName')?.value;
    expect(formatDateTimeZone(instant, zone)).toBe(`${formatDateTime(instant, zone)} (${name})`);
  },
);
