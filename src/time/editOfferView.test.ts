/*
 * Checks the view of an edit offer from the question to the result line, with the clock frozen in
 * March 2025 so that dates of that year appear without it. `offerOf` builds an offer around a
 * default record and `viewOf` turns it into the view for a Moscow phone, so a case lists just the
 * fields that differ. The tables combine operations, kinds of record and outcomes; separate tests
 * cover time zones, new starts and bulk edits.
 */
import type {
  EditOfferCandidate,
  EditOfferPayload,
  EditOfferResolution,
  EditOperation,
  EditRecordKind,
} from '@/contracts/chat/editOffers';
import { editOfferView, lateUndoNote } from './editOfferView';

beforeAll(() => {
  vi.useFakeTimers({ now: new Date('2025-03-04T09:00:00Z'), toFake: ['Date'] });
});
afterAll(() => {
  vi.useRealTimers();
});

/** Wednesday, 5 March, 18:00 in Moscow. */
const swimming: EditOfferCandidate = {
  eventId: 'swimming',
  title: 'Плавание',
  startsAt: '2025-03-05T15:00:00Z',
  hasExplicitTime: true,
};

const viewOf = (
  fields: Partial<EditOfferPayload>,
  ...candidates: (Partial<EditOfferCandidate> | undefined)[]
) => editOfferView(offerOf(fields, ...candidates), 'Europe/Moscow');

/**
 * Without candidates the offer gets one copy of `swimming`. An undefined or empty candidate is the
 * default record too, since spreading it adds nothing. `fields` comes last and can replace
 * whatever stands above it, candidates included.
 */
const offerOf = (
  fields: Partial<EditOfferPayload>,
  ...candidates: (Partial<EditOfferCandidate> | undefined)[]
): EditOfferPayload => ({
  messageId: 'request',
  operation: 'RESCHEDULE',
  newStartsAt: null,
  hasExplicitTime: false,
  newOffsetsMin: null,
  candidates: (candidates.length ? candidates : [{}]).map((candidate) => ({
    ...swimming,
    ...candidate,
  })),
  timezone: 'Europe/Moscow',
  ...fields,
});

/**
 * 19:00 in Moscow, an hour after `swimming` starts.
 */
const atSeven = { newStartsAt: '2025-03-05T16:00:00Z', hasExplicitTime: true };

test('a move within the same day shows only the new time for the record', () => {
  // The detail and the button give the full date, while the record, which already shows «ср, 5
  // марта, 18:00», adds just « → 19:00».
  expect(viewOf(atSeven)).toEqual({
    operation: 'RESCHEDULE',
    head: 'Перенести запись?',
    detail: 'Новое время: ср, 5 марта, 19:00',
    candidates: [
      {
        eventId: 'swimming',
        title: 'Плавание',
        when: 'ср, 5 марта, 18:00',
        newWhen: ' → 19:00',
        seriesId: null,
      },
    ],
    seriesNote: null,
    newWhen: 'ср, 5 марта, 19:00',
    resolvedLine: null,
    changes: [],
    autoSummary: null,
    applyLabel: 'Перенести на ср, 5 марта, 19:00',
    bulk: null,
  });
});

test('in another time zone, times are local, and an all-day record keeps its date', () => {
  // Midnight on the 6th in Moscow is still 16:00 on the 5th in New York, so an all-day record must
  // be dated in the offer's zone or it would slip back a day. Its new start has a time and is told
  // in the phone's zone, as 11:00 on the 5th. The days differ, so the full date follows the arrow.
  const wholeDay = { startsAt: '2025-03-05T21:00:00Z', hasExplicitTime: false };
  const { detail, candidates } = editOfferView(offerOf(atSeven, {}, wholeDay), 'America/New_York');
  expect(detail).toBe('Новое время: ср, 5 марта, 11:00');
  expect(candidates.map(({ when, newWhen }) => when + newWhen)).toEqual([
    'ср, 5 марта, 10:00 → 11:00',
    'чт, 6 марта → ср, 5 марта, 11:00',
  ]);
});

test('a record’s own new start takes precedence over that of the offer', () => {
  const own = { newStartsAt: '2025-03-06T15:00:00Z' };
  // One own start is enough to drop the shared detail. As it belongs to the sole candidate, the
  // view still gets a `newWhen`.
  const alone = viewOf(atSeven, own);
  expect(alone).toMatchObject({ detail: null, newWhen: 'чт, 6 марта, 18:00' });
  expect(alone.candidates[0]?.newWhen).toBe(' → чт, 6 марта, 18:00');

  // With two candidates no single start fits the whole offer, so the button has no date. The
  // second record has no new start of its own and takes the offer's; being undated, it can't stay
  // on the same day and gets the full date.
  const oneOfTwo = viewOf(atSeven, own, { startsAt: null });
  expect(oneOfTwo).toMatchObject({ detail: null, newWhen: null, applyLabel: 'Перенести' });
  expect(oneOfTwo.candidates[1]).toMatchObject({
    when: 'без срока',
    newWhen: ' → ср, 5 марта, 19:00',
  });
});

test('a record that is moved to another day keeps its time', () => {
  // The offer names just a day, midnight of the 7th in Moscow, and the record's own start puts
  // 18:00 on it. The time is shown although the offer's `hasExplicitTime` is false.
  const { applyLabel, candidates } = viewOf(
    { newStartsAt: '2025-03-06T21:00:00Z' },
    { newStartsAt: '2025-03-07T15:00:00Z' },
  );
  expect(applyLabel).toBe('Перенести на пт, 7 марта, 18:00');
  expect(candidates[0]?.newWhen).toBe(' → пт, 7 марта, 18:00');
});

test('purchases and notes show their kind instead of a date', () => {
  // The purchase keeps the start of `swimming`, which shows that its kind wins over a date.
  const kinds = [
    { kind: 'PURCHASE' },
    { kind: 'NOTE', startsAt: null },
    { startsAt: null },
  ] as const;
  const { candidates, newWhen } = viewOf({ operation: 'CANCEL' }, ...kinds);
  expect(candidates.map(({ when }) => when)).toEqual(['покупка', 'заметка', 'без срока']);
  expect(newWhen).toBeNull();
});

test('completing purchases has its own wording, unless other records are among them', () => {
  const resolution = { outcome: 'applied' } as const;
  const bought = viewOf({ operation: 'COMPLETE', resolution }, { kind: 'PURCHASE' });
  expect([bought.head, bought.applyLabel, bought.resolvedLine]).toEqual([
    'Отметить купленным?',
    'Отметить купленным',
    'Куплено',
  ]);
  // The second candidate has no kind, which is enough to bring back the general wording.
  const mixed = viewOf({ operation: 'COMPLETE', resolution }, { kind: 'PURCHASE' }, {});
  expect([mixed.head, mixed.resolvedLine]).toEqual(['Отметить выполненной?', 'Выполнено']);
});

// `location: null` counts as a change, since undefined is what means untouched. A change of
// visibility rules the note out even next to a new title.
test.each<[Partial<EditOfferPayload>, RegExp | null]>([
  [{ operation: 'CANCEL' }, /отменить только его/],
  [{ operation: 'CANCEL', seriesEditable: false }, null],
  [{ operation: 'COMPLETE' }, null],
  [{ operation: 'UPDATE', changes: { location: null } }, /изменить только его/],
  [{ operation: 'UPDATE', changes: { title: 'Бассейн', visibility: 'PRIVATE' } }, null],
  [{ operation: 'UPDATE', changes: { participantNames: ['Лев'] } }, null],
])('note about the series for the edit %o', (fields, note) => {
  const { seriesNote } = viewOf(fields, { seriesId: 'series' });
  if (note) expect(seriesNote).toMatch(note);
  else expect(seriesNote).toBeNull();
});

test.each<[EditOperation, EditRecordKind, head: string, label: string, done: string]>([
  ['CANCEL', 'TASK', 'Отменить задачу?', 'Отменить задачу', 'Отменено · ср, 5 марта, 18:00'],
  ['CANCEL', 'PURCHASE', 'Убрать из покупок?', 'Убрать из покупок', 'Убрано из покупок · Плавание'],
  ['CANCEL', 'NOTE', 'Удалить заметку?', 'Удалить заметку', 'Заметка удалена · Плавание'],
  ['RESCHEDULE', 'TASK', 'Перенести задачу?', 'Перенести', 'Перенесено'],
  ['UPDATE', 'TASK', 'Изменить задачу?', 'Изменить задачу', 'Изменено · Плавание'],
])('wording for %s of a %s: «%s»', (operation, kind, head, applyLabel, resolvedLine) => {
  expect(viewOf({ operation }, { kind })).toMatchObject({ head, applyLabel });
  // `one` is declared further down, which works because test bodies run after the whole file has
  // been evaluated.
  expect(viewOf({ operation, resolution: one }, { kind })).toMatchObject({ resolvedLine });
});

// Candidates of two different kinds get the general question, like a candidate without a kind.
test.each<[string, (EditRecordKind | undefined)[]]>([
  ['Точную запись не нашёл — может, эта?', [undefined]],
  ['Такой покупки не нашёл — может, эта?', ['PURCHASE']],
  ['Такой задачи не нашёл — может, одна из этих?', ['TASK', 'TASK']],
  ['Точную запись не нашёл — может, одна из этих?', ['TASK', 'EVENT']],
])('question if there is no exact match: %s', (head, kinds) => {
  const candidates = kinds.map((kind) => ({ kind }));
  expect(viewOf({ operation: 'CANCEL', approximate: true }, ...candidates).head).toBe(head);
});

test.each<[EditOperation, EditRecordKind, string]>([
  ['RESCHEDULE', 'EVENT', 'время вышло или запись меняли после правки.'],
  ['CANCEL', 'PURCHASE', 'время вышло или покупку меняли после отмены.'],
  ['COMPLETE', 'PURCHASE', 'время вышло или покупку меняли после отметки.'],
  ['CANCEL', 'NOTE', 'время вышло.'],
])('why %s of a %s can no longer be undone: %s', (operation, kind, why) => {
  const candidates = [{ ...swimming, kind }];
  expect(lateUndoNote({ operation, candidates } as EditOfferPayload)).toBe(
    `Уже не отменить: ${why}`,
  );
});

/**
 * This and `series` must stay above the next table, which reads them while the file is being
 * evaluated.
 */
const one: EditOfferResolution = { outcome: 'applied', eventId: 'swimming' };
const series: EditOfferResolution = { ...one, scope: 'series' };

// The second «Серия перенесена» has no hour because its new start is a day without a time. The
// `stale` resolution carries no `eventId`, so no record is found and its line has nothing to add.
test.each<[string, EditOfferResolution, Partial<EditOfferPayload>]>([
  ['Отклонено', { outcome: 'dismissed' }, {}],
  ['Вернул как было', { outcome: 'undone' }, {}],
  ['Перенесено на ср, 5 марта, 19:00', one, atSeven],
  ['Серия перенесена на 19:00', series, atSeven],
  ['Серия перенесена', series, { newStartsAt: '2025-03-06T21:00:00Z' }],
  ['Отменено · ср, 5 марта, 18:00', one, { operation: 'CANCEL' }],
  ['Отменено', { outcome: 'stale' }, { operation: 'CANCEL' }],
  ['Серия отменена · Плавание', series, { operation: 'CANCEL' }],
  ['Напоминание изменено: за час', one, { operation: 'REMINDER', newOffsetsMin: [60] }],
  ['Напоминания убраны', one, { operation: 'REMINDER', newOffsetsMin: [] }],
  ['Изменено · Плавание', one, { operation: 'UPDATE' }],
  ['Серия изменена', series, { operation: 'UPDATE' }],
])('result of an edit: %s', (line, resolution, fields) => {
  expect(viewOf({ ...fields, resolution }).resolvedLine).toBe(line);
});

test('a bulk edit of purchases is worded for purchases', () => {
  // The items have no kind; «покупка» comes from the candidate.
  const milk = { eventId: 'milk', title: 'Молоко', startsAt: null, hasExplicitTime: false };
  const view = viewOf(
    { operation: 'COMPLETE', bulk: { items: [milk, milk] } },
    { ...milk, kind: 'PURCHASE' },
  );
  expect(view.head).toBe('Отметить купленными 2 покупки?');
  expect(view.candidates.map(({ when }) => when)).toEqual(['покупка', 'покупка']);
});

test('a bulk edit shows five records and counts the others', () => {
  // Five of the twelve are listed, which leaves 7 for `more`.
  const items = Array.from({ length: 12 }, (_, index) => ({ ...swimming, eventId: `${index}` }));
  const view = viewOf({ ...atSeven, bulk: { items } });
  expect(view.candidates.map(({ eventId }) => eventId)).toEqual(['0', '1', '2', '3', '4']);
  expect(view).toMatchObject({
    head: 'Перенести 12 записей?',
    detail: 'Новое время: ср, 5 марта, 19:00',
    newWhen: null,
    applyLabel: 'Применить ко всем (12)',
    bulk: { total: 12, more: 7 },
  });
  const resolution = { outcome: 'applied', appliedCount: 11, skippedCount: 1 } as const;
  expect(viewOf({ bulk: { items }, resolution }).resolvedLine).toBe(
    'Готово — применил к 11 записям. 1 запись пропустил: её уже поменяли.',
  );
});
