/*
 * Pins the exact wording of the card's texts with tables of inputs and expected strings. The
 * record tables give only partial fields, which are laid over `sampleEntry`, so a row names just
 * what matters to it. Zone and present moment are constants, so the results don't depend on when
 * or where the tests run. Many rows sit right beside a limit: an end at midnight, the last minute
 * before a full hour, a deadline equal to now.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { calendarLabels } from '@/time/labels';
import { sampleEntry } from '@/time/sampleEntry';
import {
  cardDayLine,
  cardTime,
  entryBadges,
  isBehindUs,
  remindersValue,
  routeUrl,
  shareText,
  sourceLine,
} from './cardWording';

const ZONE = 'Europe/Moscow';
/**
 * The fixed offset matches `ZONE`, so the time written in a row is also the wall time that the
 * card shows.
 */
const at = (time: string, day = '2025-03-05') => `${day}T${time}+03:00`;
const NOW = at('12:00');
const TASK = { recordType: 'TASK' } as const;
const ALL_DAY = { startsAt: at('00:00'), allDay: true };

type Fields = Partial<CalendarEntry>;

// An end at midnight belongs to the day before: an all-day record ending on 8 March at 00:00 reads
// as lasting to 7 March. «сегодня» and «завтра» are counted from `NOW`, not from the start, so a
// start on 4 March with an end on 5 March gives «сегодня».
test.each<[Fields, string]>([
  [{ ...TASK, startsAt: null }, 'без срока'],
  [ALL_DAY, 'весь день'],
  [{ ...ALL_DAY, endsAt: at('00:00', '2025-03-06') }, 'весь день'],
  [{ ...ALL_DAY, endsAt: at('00:00', '2025-03-08') }, 'до 7 марта включительно'],
  [{ ...TASK, ...ALL_DAY }, 'в течение дня'],
  [{ ...TASK, startsAt: at('18:00'), endsAt: at('19:00') }, 'к 18:00'],
  [{ startsAt: at('09:05') }, '09:05'],
  [{ startsAt: at('02:00'), endsAt: at('11:30') }, '02:00–11:30'],
  [{ startsAt: at('23:00'), endsAt: at('01:00', '2025-03-06') }, '23:00 – завтра 01:00'],
  [{ startsAt: at('21:00', '2025-03-04'), endsAt: at('14:00') }, '21:00 – сегодня 14:00'],
  [
    { startsAt: at('23:00', '2025-03-31'), endsAt: at('01:00', '2025-04-01') },
    '23:00 – 1 апреля, 01:00',
  ],
  [{ startsAt: at('21:00'), endsAt: at('00:00', '2025-03-06') }, '21:00–00:00'],
  [
    { startsAt: at('21:00', '2025-03-04'), endsAt: at('00:00', '2025-03-06') },
    '21:00 – 6 марта, 00:00',
  ],
  [{ startsAt: at('10:00'), endsAt: at('12:00', '2025-03-07') }, '10:00 – 7 марта, 12:00'],
])('the time of %j: %s', (fields, time) => {
  expect(cardTime(sampleEntry(fields), NOW, ZONE)).toBe(time);
});

// Part minutes round up: 12:00:10 is ten seconds away and reads as one minute, 12:59:10 reads as a
// full hour. Exactly 24 hours ahead, only the day word is left. The rows at 11:01 and 10:59 have
// no end, and show that such an event stops running about an hour after its start.
test.each<[Fields, string]>([
  [{ ...TASK, startsAt: null }, 'Срок не назначен'],
  [{ ...TASK, ...ALL_DAY }, 'Сегодня'],
  [{ startsAt: at('12:00:10') }, 'Сегодня · через 1 мин'],
  [{ startsAt: at('12:59:10') }, 'Сегодня · через 1 ч'],
  [{ startsAt: at('13:05') }, 'Сегодня · через 1 ч 5 мин'],
  [{ startsAt: at('01:00', '2025-03-06') }, 'Завтра · через 13 ч'],
  [{ startsAt: at('12:00', '2025-03-06') }, 'Завтра'],
  [{ startsAt: at('11:01') }, 'Сегодня · идёт сейчас'],
  [{ startsAt: at('10:59') }, 'Сегодня · прошло'],
  [{ startsAt: at('20:00', '2025-03-04'), endsAt: at('13:00') }, 'Вчера · идёт сейчас'],
  [{ startsAt: at('10:00', '2026-01-05') }, 'Пн, 5 января 2026'],
  [{ startsAt: at('19:00'), status: 'CANCELLED' }, 'Сегодня'],
  [{ startsAt: at('11:30'), status: 'CANCELLED' }, 'Сегодня'],
  [{ ...TASK, startsAt: at('11:00'), status: 'CANCELLED' }, 'Сегодня'],
  [{ ...TASK, startsAt: NOW }, 'Сегодня · просрочено'],
  [{ ...TASK, startsAt: at('11:00'), endsAt: at('13:00') }, 'Сегодня'],
  [{ ...TASK, startsAt: at('11:00'), completedAt: NOW }, 'Сегодня'],
  [{ ...TASK, startsAt: at('11:00'), checkRequestedAt: at('11:30') }, 'Сегодня'],
  [{ ...TASK, startsAt: at('13:00'), checkRequestedAt: at('11:30') }, 'Сегодня · через 1 ч'],
])('the day of %j at noon: %s', (fields, line) => {
  expect(cardDayLine(sampleEntry(fields), NOW, ZONE)).toBe(line);
});

// Tasks go by completion and events by the clock, so a task due at 10:00 isn't grey at noon, while
// one due at 18:00 and already done is.
test.each<[string, Fields, boolean]>([
  ['an event that is over', { startsAt: at('10:00') }, true],
  ['today’s birthday', ALL_DAY, false],
  ['yesterday’s birthday', { ...ALL_DAY, startsAt: at('00:00', '2025-03-04') }, true],
  [
    'a trip under way',
    { ...ALL_DAY, startsAt: at('00:00', '2025-03-03'), endsAt: at('00:00', '2025-03-07') },
    false,
  ],
  ['a late task', { ...TASK, startsAt: at('10:00') }, false],
  ['a task done early', { ...TASK, startsAt: at('18:00'), completedAt: NOW }, true],
])('whether the card is greyed out: %s', (_name, fields, isGrey) => {
  expect(isBehindUs(sampleEntry(fields), NOW, ZONE)).toBe(isGrey);
});

test('badges keep their order', () => {
  const record = sampleEntry({ ...TASK, visibility: 'PRIVATE', status: 'CANCELLED' });
  expect(entryBadges(record)).toEqual(['task', 'private', 'cancelled']);
  expect(entryBadges(sampleEntry())).toEqual([]);
});

// The last list comes unsorted: 60 has to be moved to the front, and the other two are only
// counted.
test.each([
  [[], 'Нет'],
  [[0], 'В момент'],
  [[-481, 1440, 60], 'За час · ещё 2'],
])('reminders %j: %s', (reminders, value) => {
  expect(remindersValue(reminders)).toBe(value);
});

// `departed` is an id that `members` doesn't hold. The name then drops out, and the line starts
// with a capital at the next word.
test.each([
  [undefined, 'PRIVATE', 'видно только тебе'],
  ['anna', 'FAMILY', 'Анна · голосовое · 5 марта · видно семье'],
  ['departed', 'FAMILY', 'Голосовое · 5 марта · видно семье'],
] as const)('the source line of a record sent by %s', (senderId, visibility, line) => {
  const source = senderId ? { kind: 'VOICE' as const, senderId, receivedAt: NOW } : null;
  const members = new Map([['anna', { displayName: 'Анна' }]]);
  expect(sourceLine({ source, visibility }, members, calendarLabels(ZONE))).toBe(line);
});

test.each<[Fields, string]>([
  [{ startsAt: null }, 'Плавание'],
  [{ location: 'Дельфин' }, 'Плавание\nСр, 5 марта, 18:00\nДельфин'],
  [{ endsAt: at('11:00', '2025-03-06') }, 'Плавание\nСр, 5 марта, 18:00 – 6 марта, 11:00'],
])('the shared text of %j', (fields, text) => {
  expect(shareText(sampleEntry(fields), NOW, ZONE)).toBe(text);
});

test('the map link carries the whole place, special characters included', () => {
  // Put in raw, `&` would split the query, `#` would end it and `+` would read back as a space.
  // Parsing the link again must give one `text` parameter and nothing else.
  const place = 'Кафе «Чай & кофе» #2, 1+1?';
  expect([...new URL(routeUrl(place)).searchParams]).toEqual([['text', place]]);
});
