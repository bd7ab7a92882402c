/*
 * Compares the card's Russian texts with exact strings. Records come from `sampleCard`, which
 * takes partial overrides, so the expected texts also rest on its defaults, such as the title
 * «Утренник» and the start on 7 March at 09:00.
 */
import type { CardRecord } from '@/contracts/chat/cards';
import { sampleCard } from '../sampleCard';
import {
  eyebrowOf,
  familyRemindersText,
  leadText,
  resolvedHeadline,
  resolvedSummary,
} from './wording';

// 11 and 21 both end in 1 but take different forms, which a check of the last digit alone would
// miss.
test.each([
  [1, 'Проверь, всё ли верно:'],
  [2, 'Нашёл 2 записи — проверь:'],
  [11, 'Нашёл 11 записей — проверь:'],
  [21, 'Нашёл 21 запись — проверь:'],
])('the lead text above %i records: %s', (count, text) => {
  expect(leadText(count, false)).toBe(text);
});

test.each([
  ['EVENT', 0, 1, 'НОВОЕ СОБЫТИЕ'],
  ['NOTE', 0, 1, 'НОВАЯ ЗАМЕТКА'],
  ['TASK', 2, 4, 'ЗАДАЧА · 3/4'],
] as const)('a %s at place %i of %i: %s', (recordType, position, count, eyebrow) => {
  const [record] = sampleCard({ recordType }).records;
  expect(record && eyebrowOf(record, position, count)).toBe(eyebrow);
});

test.each([
  [{ accepted: 2, rejected: 0 }, 'Добавлено'],
  [{ accepted: 2, rejected: 1 }, 'Добавлено 2 из 3'],
  [{ accepted: 0, rejected: 1 }, 'Не добавлено'],
  [{ accepted: 1, rejected: 0, superseded: true }, 'Прежняя версия'],
])('the headline of a card resolved with %o: %s', (resolution, headline) => {
  expect(resolvedHeadline(resolution)).toBe(headline);
});

/**
 * 21:00 UTC on 30 May is already midnight of 31 May in Moscow, hence «до 31 мая» below.
 */
const recurrence: CardRecord['recurrence'] = {
  weekdays: [5],
  endsOn: '2025-05-30T21:00:00.000Z',
  cadence: null,
};

// The repeat is worded only when one record is summed up. With 0 accepted all records count, so
// two of them give «и ещё 1».
test.each<[Partial<CardRecord>[], accepted: number, string]>([
  [[{ recurrence }], 1, 'Утренник · Пт, 7 марта, 09:00 · по пятницам до 31 мая'],
  [[{ recurrence, hasExplicitTime: false }, {}, {}], 3, 'Утренник и ещё 2 · Пт, 7 марта'],
  [[{ startsAt: null }, {}, {}], 2, 'Утренник и ещё 1'],
  [[{}, { title: 'Каток' }], 1, 'Утренник · Пт, 7 марта, 09:00'],
  [[{ startsAt: null }, {}], 0, 'Утренник и ещё 1'],
])('summary %#', (records, accepted, summary) => {
  const card = sampleCard(...records);
  const said = resolvedSummary(card, { accepted }, '2025-03-05T09:00:00Z', 'Europe/Moscow');
  expect(said).toBe(summary);
});

test('the family’s default reminders are mentioned only if a record uses them', () => {
  // An empty list is a record's own choice of no reminders, not the family's default.
  const own = { reminderOffsetsMin: [] };
  expect(familyRemindersText(sampleCard(own, {}))).toBe('Напомню, как принято в семье: за день');
  expect(familyRemindersText(sampleCard(own))).toBeNull();
});
