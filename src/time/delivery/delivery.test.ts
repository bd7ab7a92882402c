/*
 * Checks the Russian wording of dates, source quotes, clarifying questions and notices, mostly by
 * comparing whole strings. The clock is frozen a minute before the Moscow new year because date
 * labels depend on the current year. Small factories fill in the required fields of a payload, so
 * a case states just what matters to it.
 */
import type { ClarificationPayload } from '@/contracts/chat/clarifications';
import type { NoticeItem, NoticePayload } from '@/contracts/chat/notices';
import type { SettingsChange } from '@/contracts/chat/settingsChange';
import { clarificationQuestion } from './clarificationQuestion';
import {
  kitExpandButtons,
  memoryUndoneSummary,
  noticeItemText,
  noticeText,
  settingsNoticeAction,
} from './noticeWording';
import { sourceQuoteLabel } from './proposalWording';
import { formatWhen } from './whenText';

beforeAll(() => {
  // 20:59 UTC is 23:59 on 31 December in Moscow, so the current year there is still 2025.
  // Replacing `Date` alone leaves the timers real.
  vi.useFakeTimers({ now: new Date('2025-12-31T20:59:00Z'), toFake: ['Date'] });
});
afterAll(() => {
  vi.useRealTimers();
});

const timezone = 'Europe/Moscow';

// The last start is one minute after the frozen clock: 21:00 UTC is midnight in Moscow, hence 1
// January and the year in the text. The second row has the same instant as the first, but its flag
// keeps the hour out.
test.each([
  ['2025-03-06T15:00:00Z', true, 'чт, 6 марта, 18:00'],
  ['2025-03-06T15:00:00Z', false, 'чт, 6 марта'],
  ['2025-12-31T21:00:00Z', false, 'чт, 1 января 2026'],
])('%s with an explicit time (%s) reads «%s»', (startsAt, hasExplicitTime, text) => {
  expect(formatWhen({ startsAt, hasExplicitTime, timezone }, timezone)).toBe(text);
});

test('without a date, an event reads «дата уточняется», other records «без срока»', () => {
  const undated = { startsAt: null, hasExplicitTime: false, timezone };
  expect(formatWhen({ ...undated, recordType: 'EVENT' }, timezone)).toBe('дата уточняется');
  expect(formatWhen({ ...undated, recordType: 'TASK' }, timezone)).toBe('без срока');
  // A missing kind is worded like a record that isn't an event.
  expect(formatWhen(undated, timezone)).toBe('без срока');
});

test('the date is shown even if the phone does not know the time zone', () => {
  // 12:00 UTC falls on 6 March both in UTC and in Moscow, so the expected date holds in either
  // zone.
  const unknown = { startsAt: '2025-03-06T12:00:00Z', hasExplicitTime: false };
  expect(formatWhen({ ...unknown, timezone: 'Europe/Atlantis' }, timezone)).toBe('чт, 6 марта');
});

test.each([
  [{ sourceQuote: null }, null],
  [{ sourceQuote: 'завтра бассейн', sourceQuoteKind: 'text' }, null],
  [{ sourceQuote: 'завтра бассейн', sourceQuoteKind: 'photo' }, 'Я увидел на фото'],
  [{ sourceQuote: 'завтра бассейн' }, 'Я услышал'],
] as const)('label of the source quote in %o: %s', (record, label) => {
  expect(sourceQuoteLabel(record)).toBe(label);
});

// The first row shows that a ready text wins even on a retry. The second shows that a task is
// asked for its day although `hasDate` is set.
test.each<[Partial<ClarificationPayload>, string]>([
  [{ text: 'В какой бассейн?', retried: true }, 'В какой бассейн?'],
  [{ recordType: 'TASK', hasDate: true }, 'К какому дню нужно сделать?'],
  [{ hasDate: true }, 'Во сколько?'],
  [{}, 'Когда это будет?'],
  [{ edit: 'RESCHEDULE' }, 'На когда перенести?'],
  [
    { edit: 'REMINDER', retried: true },
    'Не понял. Когда напомнить? Например: «за 30 минут» или «накануне».',
  ],
  [
    { field: 'seriesUntil', retried: true },
    'Не понял. До какого числа повторять? Например: «до 31 декабря».',
  ],
])('question for the clarification %o', (fields, question) => {
  const clarification = { messageId: 'm', field: 'startsAt', recordType: 'EVENT', hasDate: false };
  expect(clarificationQuestion({ ...clarification, ...fields } as ClarificationPayload)).toBe(
    question,
  );
});

const notice = (fields: Partial<NoticePayload>): NoticePayload => ({
  messageId: 'm',
  reason: 'purchase_stored',
  ...fields,
});
const items = (count: number): NoticeItem[] =>
  Array.from({ length: count }, (_, index) => ({ id: `${index}`, title: `Яблоки ${index + 1}` }));

test('a notice lists at most twenty items', () => {
  // Twenty items and the heading make 21 lines. An empty list still gives the heading, while a
  // missing one gives the full sentence.
  const lines = noticeText(notice({ items: items(25) })).split('\n');
  expect(lines).toHaveLength(21);
  expect(lines.slice(0, 2)).toEqual(['Добавил в список покупок:', '• Яблоки 1']);
  expect(noticeText(notice({ items: [] }))).toBe('Добавил в список покупок:');
  expect(noticeText(notice({}))).toContain('список виден в «Списках»');
});

test('a notice with an unknown reason reads like a failure', () => {
  // The cast lets through a reason outside the type, as a newer service could send.
  const newer = notice({ reason: 'moon_phase' as NoticePayload['reason'] });
  expect(noticeText(newer)).toBe(noticeText(notice({ reason: 'processing_failed' })));
});

const changed = (after: SettingsChange) =>
  notice({ reason: 'settings_changed', settings: { before: {}, after } });

test('a notice about changed settings names them and leads to their screen', () => {
  expect(noticeText(changed({ reminderFollowUp: false }))).toMatch(/^Готово:\n• /);
  expect(noticeText(changed({}))).toBe('Поменял настройки.');
  // The order of `SETTING_PAGES` decides, not the order written here: visibility beats the time
  // zone although it comes second. A value of `false` counts as a change, and without settings the
  // default page is used.
  expect(
    [
      changed({ timezone, defaultRecordVisibility: 'PRIVATE' }),
      changed({ timezone, morningDigest: false }),
      changed({ morningDigest: false, reminderFollowUp: true }),
      changed({ reminderFollowUp: true }),
      notice({ reason: 'settings_changed' }),
    ].map(settingsNoticeAction),
  ).toEqual(['PRIVACY', 'PROFILE', 'PROACTIVE', 'NOTIFICATIONS', 'NOTIFICATIONS']);
});

test('an item shows its quantity and the record that it is for', () => {
  const eggs = { id: 'eggs', title: 'Яйца', details: '10 шт', forRecord: 'Блины' };
  expect(noticeItemText(eggs)).toBe('Яйца · 10 шт — к записи «Блины»');
});

test('at most two kits have a button to expand them; a single button has no name', () => {
  // Items 0, 2 and 3 are kits.
  const kits = items(4).map((item, index) =>
    index === 1 ? item : { ...item, kit: true as const },
  );
  expect(kitExpandButtons(kits, new Set())).toEqual([
    { index: 0, label: 'Расписать: Яблоки 1' },
    { index: 2, label: 'Расписать: Яблоки 3' },
  ]);
  // With 0 and 2 tapped, item 3 moves up and is alone, so its label needs no name.
  expect(kitExpandButtons(kits, new Set([0, 2]))).toEqual([
    { index: 3, label: 'Расписать по позициям' },
  ]);
  expect(
    kitExpandButtons([{ id: 'k', title: 'Борщ', kit: true, expanded: true }], new Set()),
  ).toEqual([]);
});

test.each([
  [0, 'Не запоминаю'],
  [1, 'Не запоминаю: Яблоки 1'],
  [3, 'Не запоминаю: Яблоки 1 и ещё 2'],
])('summary after %i saved facts were undone', (count, text) => {
  expect(memoryUndoneSummary(items(count))).toBe(text);
});
