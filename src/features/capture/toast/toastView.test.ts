/*
 * These tests feed short chat histories to captureToast and compare the resulting view. The
 * helpers build entries with just the fields the cases need, cast to ChatEntry, and viewOf places
 * replies directly behind the message 'mine'. The first table covers which reply is picked, the
 * next two tests cover cards, and the last table covers the other reply types and title
 * shortening. The moment and the viewer's zone, Europe/Moscow, are fixed, so words such as
 * "завтра" stay stable.
 */
import type { ChatEntry } from '@/contracts/chat/entries';
import { captureToast } from './toastView';

// 23:30 on 5 March in Moscow, and long the 6th in Vladivostok.
const now = '2025-03-05T20:30:00Z';

/**
 * The status matters only in the case that sets 'ANSWERED', which makes the lookup go back to an
 * earlier question.
 */
const said = (id: string, status = 'PROCESSED') => ({ kind: 'user', id, status }) as ChatEntry;
/**
 * The id equals the type, which is why the card cases expect deliveryId 'card'. The payload is
 * spread after messageId, so a case can tie the reply to another message.
 */
const reply = (type: string, payload: object = {}, status = 'PENDING') =>
  ({
    kind: 'assistant',
    id: type,
    type,
    status,
    payload: { messageId: 'mine', ...payload },
  }) as ChatEntry;
const words = (text: string, messageId = 'mine') => reply('chat_reply', { text, messageId });

/**
 * 21:30 UTC is 00:30 on 6 March in Moscow, an hour after `now`, hence "завтра, 00:30".
 */
const doctor = {
  recordType: 'EVENT',
  title: 'Врач',
  startsAt: '2025-03-05T21:30:00Z',
  hasExplicitTime: true,
  similarEvents: [],
};
/**
 * Each item overrides fields of `doctor`, so `{}` is the plain event. An undefined status falls
 * back to 'PENDING' in `reply`.
 */
const card = (records: object[], status?: string, timezone = 'Europe/Moscow') =>
  reply('card', { timezone, records: records.map((fields) => ({ ...doctor, ...fields })) }, status);

const viewOf = (...replies: ChatEntry[]) =>
  captureToast([said('mine'), ...replies], 'mine', now, 'Europe/Moscow');

test.each<[string, ChatEntry[], string | undefined]>([
  ['not in the history yet', [words('Да')], undefined],
  ['no reply yet', [words('Да'), said('mine')], undefined],
  ['after a later message', [said('mine'), said('next'), words('Да')], undefined],
  ['past a digest', [said('mine'), reply('assistant_message'), words('Да'), words('Нет')], 'Да'],
  [
    'past the reply to the message before',
    [said('first'), said('mine'), words('Нет', 'first'), words('Да')],
    'Да',
  ],
  [
    'an answer to a question goes on with the first message',
    [
      said('first'),
      reply('clarification', { messageId: 'first' }),
      said('mine', 'ANSWERED'),
      words('Да', 'first'),
    ],
    'Да',
  ],
])('which reply the toast shows: %s', (_, entries, title) => {
  // A null view turns into undefined through `?.`, so undefined in the table means that there is
  // no toast.
  expect(captureToast(entries, 'mine', now, 'Europe/Moscow')?.title).toBe(title);
});

const filed = { autoConfirmed: true };

// The Vladivostok card still says "завтра": the day is counted in the viewer's zone, not the
// card's. One filed record among three leaves the card confirmable, while two out of two do not. A
// similar event on the second record is enough to rule out confirming.
test.each<[ChatEntry, string, boolean]>([
  [card([{}, filed, {}]), 'Событие · завтра, 00:30 · и ещё 2', true],
  [card([{}], 'SHOWN', 'Asia/Vladivostok'), 'Событие · завтра, 00:30', true],
  [card([filed, filed]), 'Событие · завтра, 00:30 · уже записал', false],
  [card([{ recordType: 'TASK', startsAt: null }]), 'Задача · без срока', true],
  [
    card([{ startsAt: '2025-04-04T09:00:00Z', hasExplicitTime: false }], 'DONE'),
    'Событие · пт, 4 апр.',
    false,
  ],
  [card([{}, { similarEvents: [{}] }]), 'Событие · завтра, 00:30 · и ещё 1', false],
])('the toast for card %#', (entry, detail, canConfirm) => {
  expect(viewOf(entry)).toMatchObject({
    deliveryId: 'card',
    tone: 'card',
    title: 'Врач',
    detail,
    canConfirm,
  });
});

test('the confirmation names tasks, calendar or notes, depending on the records', () => {
  const task = { recordType: 'TASK' };
  expect(viewOf(card([task, task]))?.addedText).toBe('Добавил в дела');
  // A task and an event together fall back to the calendar wording.
  expect(viewOf(card([task, {}]))?.addedText).toBe('Добавил в календарь');
  expect(viewOf(card([{ recordType: 'NOTE', startsAt: null }]))).toMatchObject({
    detail: 'Заметка',
    addedText: 'Добавил в заметки',
  });
});

/**
 * Without candidates there is no summary, so the fixed title is used.
 */
const offer = reply('edit_offer', { candidates: [] });

// In the case with four replies, the one to 'other' is dropped, which leaves the first offer and 2
// more. The limit counts UTF-16 units: 46 cakes are 92 units, and cutting to 89 keeps 44 whole
// cakes, because half an emoji must not remain.
test.each<[ChatEntry[], string, string, string | null]>([
  [[reply('clarification', { field: 'startsAt', hasDate: true })], 'question', 'Во сколько?', null],
  [[reply('answer')], 'info', 'Ответ готов', 'Подробности — в чате'],
  [[offer], 'info', 'Предлагаю правку', 'Посмотри в чате'],
  [
    [offer, offer, words('Да'), words('Нет', 'other')],
    'info',
    'Предлагаю правку',
    'Ещё 2 — в чате',
  ],
  [[words('я'.repeat(90))], 'info', 'я'.repeat(90), null],
  [[words('я'.repeat(91))], 'info', `${'я'.repeat(89)}…`, null],
  [[words('🎂'.repeat(46))], 'info', `${'🎂'.repeat(44)}…`, null],
])('the toast for reply %#', (replies, tone, title, detail) => {
  expect(viewOf(...replies)).toMatchObject({ tone, title, detail, canConfirm: false });
});
