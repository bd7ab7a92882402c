import type {
  EditOfferCandidate,
  EditOfferPayload,
  EditOfferResolution,
} from '@/contracts/chat/editOffers';
import { editOfferView } from './editOfferView';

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
) =>
  editOfferView({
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

const atSeven = { newStartsAt: '2025-03-05T16:00:00Z', hasExplicitTime: true };

test('a move to another hour of the same day', () => {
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

test('a record’s own new start beats the offer’s', () => {
  const own = { newStartsAt: '2025-03-06T15:00:00Z' };
  const alone = viewOf(atSeven, own);
  expect(alone).toMatchObject({ detail: null, newWhen: 'чт, 6 марта, 18:00' });
  expect(alone.candidates[0]?.newWhen).toBe(' → чт, 6 марта, 18:00');

  const oneOfTwo = viewOf(atSeven, own, { startsAt: null });
  expect(oneOfTwo).toMatchObject({ detail: null, newWhen: null, applyLabel: 'Перенести' });
  expect(oneOfTwo.candidates[1]).toMatchObject({
    when: 'без срока',
    newWhen: ' → ср, 5 марта, 19:00',
  });
});

test('purchases and notes have no date to speak of', () => {
  const kinds = [
    { kind: 'PURCHASE' },
    { kind: 'NOTE', startsAt: null },
    { startsAt: null },
  ] as const;
  const { candidates, newWhen } = viewOf({ operation: 'CANCEL' }, ...kinds);
  expect(candidates.map(({ when }) => when)).toEqual(['покупка', 'заметка', 'без срока']);
  expect(newWhen).toBeNull();
});

test('things to buy are ticked off in words of their own', () => {
  const resolution = { outcome: 'applied' } as const;
  const bought = viewOf({ operation: 'COMPLETE', resolution }, { kind: 'PURCHASE' });
  expect([bought.head, bought.applyLabel, bought.resolvedLine]).toEqual([
    'Отметить купленным?',
    'Отметить купленным',
    'Куплено',
  ]);
  const mixed = viewOf({ operation: 'COMPLETE', resolution }, { kind: 'PURCHASE' }, {});
  expect([mixed.head, mixed.resolvedLine]).toEqual(['Отметить выполненной?', 'Выполнено']);
});

test.each<[Partial<EditOfferPayload>, RegExp | null]>([
  [{ operation: 'CANCEL' }, /отменить только его/],
  [{ operation: 'CANCEL', seriesEditable: false }, null],
  [{ operation: 'COMPLETE' }, null],
  [{ operation: 'UPDATE', changes: { location: null } }, /изменить только его/],
  [{ operation: 'UPDATE', changes: { title: 'Бассейн', visibility: 'PRIVATE' } }, null],
  [{ operation: 'UPDATE', changes: { participantNames: ['Лев'] } }, null],
])('a record of a series: %o', (fields, note) => {
  const { seriesNote } = viewOf(fields, { seriesId: 'series' });
  if (note) expect(seriesNote).toMatch(note);
  else expect(seriesNote).toBeNull();
});

const one: EditOfferResolution = { outcome: 'applied', eventId: 'swimming' };
const series: EditOfferResolution = { ...one, scope: 'series' };

test.each<[string, EditOfferResolution, Partial<EditOfferPayload>]>([
  ['Отклонено', { outcome: 'dismissed' }, {}],
  ['Вернул как было', { outcome: 'undone' }, {}],
  ['Перенесено на ср, 5 марта, 19:00', one, atSeven],
  ['Серия перенесена на ср, 5 марта, 19:00', series, atSeven],
  ['Отменено · ср, 5 марта, 18:00', one, { operation: 'CANCEL' }],
  ['Отменено', { outcome: 'stale' }, { operation: 'CANCEL' }],
  ['Серия отменена · Плавание', series, { operation: 'CANCEL' }],
  ['Напоминание изменено: за час', one, { operation: 'REMINDER', newOffsetsMin: [60] }],
  ['Изменено · Плавание', one, { operation: 'UPDATE' }],
  ['Серия изменена', series, { operation: 'UPDATE' }],
])('%s', (line, resolution, fields) => {
  expect(viewOf({ ...fields, resolution }).resolvedLine).toBe(line);
});

test('of many records five are shown', () => {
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
    'Готово — применил к 11 записям. 1 запись пропустил: их уже поменяли.',
  );
});
