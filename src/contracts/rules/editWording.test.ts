/*
 * Pins the Russian wording of edits: durations, lists of changes, the summary of an edit made
 * without asking, and the question and result of a bulk edit. The `offer` helper builds an applied
 * automatic edit of one record, and the rows override only what they are about. Whole sentences
 * are compared, so case endings and punctuation count too.
 */
import type {
  EditOfferCandidate,
  EditOfferPayload,
  EditOperation,
  EditRecordKind,
} from '../chat/editOffers';
import {
  autoEditSummary,
  bulkEditHead,
  bulkEditResult,
  editChangeLines,
  editedKind,
  formatDurationRu,
} from './editWording';

// The numbers sit where the form changes: 22 takes the form for 2, 45 the one for 5. Hours are
// never turned into days, so 1440 is 24 hours.
test.each([
  [1, '1 минута'],
  [22, '22 минуты'],
  [45, '45 минут'],
  [60, '1 час'],
  [90, '1 ч 30 мин'],
  [120, '2 часа'],
  [300, '5 часов'],
  [1440, '24 часа'],
])('a duration of %i minutes in words', (minutes, text) => {
  expect(formatDurationRu(minutes)).toBe(text);
});

test('changes are listed in a fixed order; null means removed, absent means unchanged', () => {
  // The keys are in another order than the expected lines, so the order has to come from the
  // function. `participantIds` gets no line of its own; the names do.
  expect(
    editChangeLines({
      durationMin: 90,
      participantIds: ['lev'],
      participantNames: ['Лев', 'Анна'],
      descriptionAppend: 'взять шапочку',
      description: 'вход со двора',
      location: 'бассейн',
      title: 'Плавание',
      visibility: 'PRIVATE',
    }),
  ).toEqual([
    'видно только тебе',
    'название — «Плавание»',
    'место — бассейн',
    'заметка — «вход со двора»',
    'в заметку — «взять шапочку»',
    'кто — Лев, Анна',
    'длительность — 1 ч 30 мин',
  ]);
  expect(editChangeLines({ location: null, description: null })).toEqual([
    'без места',
    'без заметки',
  ]);
  expect(editChangeLines({})).toEqual([]);
});

/**
 * 15:00 UTC is 18:00 in Moscow, the time that the summaries show.
 */
const swimming: EditOfferCandidate = {
  eventId: 'swimming',
  title: 'Плавание',
  startsAt: '2025-03-04T15:00:00Z',
  hasExplicitTime: true,
};

/**
 * `rest` is spread last, so it can replace anything, including `resolution`. Without `auto: true`
 * there would be no summary at all.
 */
const offer = (
  operation: EditOperation,
  candidate: Partial<EditOfferCandidate> = {},
  rest: Partial<EditOfferPayload> = {},
): EditOfferPayload => ({
  messageId: 'message',
  operation,
  newStartsAt: null,
  hasExplicitTime: false,
  newOffsetsMin: null,
  candidates: [{ ...swimming, ...candidate }],
  timezone: 'Europe/Moscow',
  resolution: { outcome: 'applied', auto: true },
  ...rest,
});

const wednesday = { newStartsAt: '2025-03-05T16:00:00Z', hasExplicitTime: true };

// In the third row the offer names only a day, but the record has its own new start, 15:00 UTC, so
// the text keeps 18:00. In the fourth the record's 6 March wins over the offer's Wednesday, and
// without an old start the part in brackets is gone. An empty `newOffsetsMin` means that reminders
// were removed, null that no offsets are known.
test.each<[string, EditOfferPayload]>([
  [
    'Перенёс «Плавание» (было вт, 4 мар., 18:00) на ср, 5 мар., 19:00.',
    offer('RESCHEDULE', {}, wednesday),
  ],
  [
    'Перенёс «Плавание» (было 4 марта) на 5 марта.',
    offer('RESCHEDULE', { hasExplicitTime: false }, { ...wednesday, hasExplicitTime: false }),
  ],
  [
    'Перенёс «Плавание» (было вт, 4 мар., 18:00) на пт, 7 мар., 18:00.',
    offer(
      'RESCHEDULE',
      { newStartsAt: '2025-03-07T15:00:00Z' },
      { newStartsAt: '2025-03-07T00:00Z' },
    ),
  ],
  [
    'Перенёс «Плавание» на чт, 6 мар., 19:00.',
    offer('RESCHEDULE', { startsAt: null, newStartsAt: '2025-03-06T16:00:00Z' }, wednesday),
  ],
  ['Отменил «Плавание» (вт, 4 мар., 18:00).', offer('CANCEL')],
  ['Убрал «Плавание» из покупок.', offer('CANCEL', { kind: 'PURCHASE' })],
  ['Удалил заметку «Плавание».', offer('CANCEL', { kind: 'NOTE' })],
  ['Отметил выполненной: «Плавание».', offer('COMPLETE')],
  ['Отметил купленным: «Плавание».', offer('COMPLETE', { kind: 'PURCHASE' })],
  ['Напомню за час: «Плавание».', offer('REMINDER', {}, { newOffsetsMin: [60] })],
  ['Убрал напоминания: «Плавание».', offer('REMINDER', {}, { newOffsetsMin: [] })],
  ['Обновил напоминание: «Плавание».', offer('REMINDER')],
  [
    'Готово, «Плавание»: без места, длительность — 1 час.',
    offer('UPDATE', {}, { changes: { location: null, durationMin: 60 } }),
  ],
  ['Изменил «Плавание».', offer('UPDATE', {}, { changes: { participantIds: ['lev'] } })],
])('summary of an automatic edit: %s', (summary, autoEdit) => {
  // The offer's zone is also passed as the reader's, and no row expects a zone name in the text.
  expect(autoEditSummary(autoEdit, autoEdit.timezone)).toBe(summary);
});

test('only edits that the assistant made by itself have a summary', () => {
  // `as const` keeps `'applied'` a literal; as a plain string it would not fit the type of
  // `outcome`.
  const decided = { resolution: { outcome: 'applied' } } as const;
  expect(autoEditSummary(offer('CANCEL', {}, decided), 'UTC')).toBeNull();
  expect(autoEditSummary(offer('CANCEL', {}, { resolution: undefined }), 'UTC')).toBeNull();
});

// 21 takes the singular, while 11 takes the plural although it also ends in 1. After «у» the noun
// is in the genitive, hence «у 21 записи» but «21 запись» elsewhere.
test.each<[EditOperation, number, EditRecordKind | undefined, string]>([
  ['REMINDER', 21, undefined, 'Изменить напоминание у 21 записи?'],
  ['REMINDER', 3, 'EVENT', 'Изменить напоминание у 3 записей?'],
  ['RESCHEDULE', 2, undefined, 'Перенести 2 записи?'],
  ['RESCHEDULE', 5, 'TASK', 'Перенести 5 задач?'],
  ['CANCEL', 21, 'EVENT', 'Отменить 21 запись?'],
  ['CANCEL', 2, 'PURCHASE', 'Убрать из списка 2 покупки?'],
  ['CANCEL', 21, 'NOTE', 'Удалить 21 заметку?'],
  ['COMPLETE', 5, undefined, 'Отметить выполненными 5 записей?'],
  ['COMPLETE', 21, 'TASK', 'Отметить выполненной 21 задачу?'],
  ['COMPLETE', 11, 'PURCHASE', 'Отметить купленными 11 покупок?'],
])('question before a bulk edit: %s of %i, kind %s', (operation, count, kind, head) => {
  // The count comes from `bulk.items`, while the kind comes from the single candidate.
  const items = Array.from({ length: count }, () => swimming);
  expect(bulkEditHead(offer(operation, { kind }, { bulk: { items } }))).toBe(head);
});

test('records of different kinds are worded like events', () => {
  const candidates = [{ kind: 'PURCHASE' }, { kind: 'TASK' }] as const;
  expect(editedKind(candidates)).toBe('EVENT');
  expect(editedKind([{ kind: 'NOTE' }, { kind: 'NOTE' }])).toBe('NOTE');
  // A candidate without a kind counts as an event.
  expect(editedKind([{}])).toBe('EVENT');
});

// The applied count takes the dative and the skipped one the accusative. The pronoun is singular
// for exactly 1: 21 skipped purchases are «21 покупку», yet «их».
test.each<[number, number, EditRecordKind | undefined, string]>([
  [0, 0, undefined, 'Ничего не поменял.'],
  [3, 0, undefined, 'Готово — применил к 3 записям.'],
  [1, 2, undefined, 'Готово — применил к 1 записи. 2 записи пропустил: их уже поменяли.'],
  [21, 1, 'TASK', 'Готово — применил к 21 задаче. 1 задачу пропустил: её уже поменяли.'],
  [2, 21, 'PURCHASE', 'Готово — применил к 2 покупкам. 21 покупку пропустил: их уже поменяли.'],
  [0, 5, undefined, 'Ничего не поменял. 5 записей пропустил: их уже поменяли.'],
])('result of a bulk edit: %i applied, %i skipped, kind %s', (applied, skipped, kind, text) => {
  expect(bulkEditResult(applied, skipped, kind)).toBe(text);
});
