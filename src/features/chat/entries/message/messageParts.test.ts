/*
 * Checks the pure functions that split a message into texts, cards and pills. Messages are built
 * from loose objects by the contract's own schema, so a case names only the fields it is about.
 */
import { assistantMessagePayloadSchema } from '@/contracts/chat/messages';
import { assistantMessageParts, assistantMessagePills, timePlateOf } from './messageParts';

const message = (blocks: object[], buttons: object[] = []) =>
  assistantMessagePayloadSchema.parse({ kind: 'digest_morning', blocks, buttons });
/**
 * The fields of a case come last and win over the defaults, so `section({})` has one plain line.
 */
const section = (...lines: object[]) => ({
  type: 'section',
  title: null,
  lines: lines.map((line) => ({ time: null, text: 'Уроки', meta: null, ...line })),
});

// A clock is split off only at the end, and only after a space or at the very start. In «118:00» a
// digit precedes «18:00», and in «9:00–10:00» a dash precedes the last clock, so both stay whole.
test.each([
  [null, null, null],
  ['18:00', null, '18:00'],
  ['Вт, 6 мая 9:05', 'Вт, 6 мая', '9:05'],
  ['вечером', 'вечером', null],
  ['9:00–10:00', '9:00–10:00', null],
  ['118:00', '118:00', null],
])('day and time read from «%s»', (text, day, time) => {
  expect(timePlateOf(text)).toEqual({ day, time });
});

test('adjacent sections share a card, until a text separates them', () => {
  // Keys come from block positions, so the second card is `b3`, although it is the third part.
  const blocks = [section({}), section({}), { type: 'heading', text: 'Завтра' }, section({}, {})];
  expect(assistantMessageParts(message(blocks))).toMatchObject([
    { key: 'b0', sections: [{ key: 's0' }, { key: 's1' }] },
    { key: 'b2', text: 'Завтра', strong: true },
    { key: 'b3', sections: [{ lines: [{ key: 's3-0' }, { key: 's3-1' }] }] },
  ]);
});

const done = (eventId: string) => ({ type: 'record_done', eventId });
/**
 * Points to the task with a box on purpose: a box replaces only the `record_done` button.
 */
const check = { type: 'task_check', eventId: 'boxed', requestedAt: 'then' };

test.each([
  [done('boxed'), 'hidden'],
  [done('listed'), 'plain'],
  [{ ...check, done: true }, 'primary'],
  [{ ...check, done: false }, 'plain'],
  [{ type: 'prize_decide', requestId: 'r', grant: true }, 'primary'],
  [{ type: 'prize_decide', requestId: 'r', grant: false }, 'plain'],
  [{ type: 'child_join', requestId: 'r', approve: true }, 'primary'],
  [{ type: 'child_join', requestId: 'r', approve: false }, 'plain'],
])('the button %o is %s', (action, look) => {
  const lines = section({ eventId: 'boxed', checkable: true }, { eventId: 'listed' });
  const [pill] = assistantMessagePills(message([lines], [{ label: 'Да', action }]), new Set());
  expect(pill ? (pill.primary ? 'primary' : 'plain') : 'hidden').toBe(look);
});

test('a button keeps its index when those before it are hidden', () => {
  // «a» is used and index 1 is tapped, which leaves «c» with its index 2 rather than 0.
  const buttons = ['a', 'b', 'c'].map((id) => ({ label: id, action: done(id), used: id === 'a' }));
  expect(assistantMessagePills(message([section({})], buttons), new Set([1]))).toEqual([
    { index: 2, label: 'c', primary: false },
  ]);
});
