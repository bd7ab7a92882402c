/*
 * Checks which message the assistant is shown to be working on, and at which step. Each case runs
 * a list of entries through `thinkingState` and passes the result on to `mascotMood`, so the steps
 * and the mascot can't drift apart.
 */
import { expect, test } from 'vitest';
import type { ChatEntry, ChatUserEntry } from '@/contracts/chat/entries';
import { mascotMood } from './headerState';
import { answered, said } from './sampleEntries';
import { thinkingState } from './thinking';

const sent = (inputType: ChatUserEntry['inputType'], status: ChatUserEntry['status']) =>
  said('m', { inputType, status });
const reply = answered('r');
/**
 * Names the message it answers, unlike `reply`, which counts for the message directly before it.
 */
const answerTo = (messageId: string) =>
  answered(`to ${messageId}`, 'chat_reply', { payload: { messageId } });
const MARKS = { done: '✓', active: '…', todo: '' };

// An answer to `m` may come right after `second` without ending it, because the ids decide. In the
// last case the recording already has a reply, but the member's `ANSWERED` message puts it back to
// work, without the listening step.
test.each<[string, ChatEntry[], string | undefined, string]>([
  ['nothing said', [], undefined, 'idle'],
  ['a text', [sent('text', 'PENDING')], 'Разбираю… Готово', 'thinking'],
  ['a new recording', [sent('voice', 'PENDING')], 'Слушаю… Разбираю Готово', 'listening'],
  ['a heard recording', [sent('voice', 'PROCESSING')], 'Слушаю✓ Разбираю… Готово', 'thinking'],
  ['a photo', [sent('photo', 'AWAITING_CONTENT')], 'Смотрю фото… Разбираю Готово', 'listening'],
  ['a status behind its answer', [sent('voice', 'PENDING'), reply], undefined, 'idle'],
  [
    'the newer of two',
    [sent('voice', 'PROCESSING'), sent('text', 'PENDING')],
    'Разбираю… Готово',
    'thinking',
  ],
  [
    'the second, when the first is answered',
    [sent('text', 'PROCESSED'), said('second', { status: 'PENDING' }), answerTo('m')],
    'Разбираю… Готово',
    'thinking',
  ],
  [
    'neither, when both are',
    [
      sent('text', 'PENDING'),
      said('second', { status: 'PENDING' }),
      answerTo('m'),
      answerTo('second'),
    ],
    undefined,
    'idle',
  ],
  ['an answer that ends it', [reply, sent('text', 'ANSWERED')], undefined, 'idle'],
  [
    'an answer that is worked on',
    [sent('voice', 'PROCESSING'), reply, sent('text', 'ANSWERED')],
    'Разбираю… Готово',
    'thinking',
  ],
])('the thinking state for %s', (_, entries, steps, mood) => {
  const thinking = thinkingState(entries);
  expect(thinking?.steps.map(({ label, state }) => label + MARKS[state]).join(' ')).toBe(steps);
  // A text's first step is active too, but it has only two steps, so the mood is `thinking` and
  // not `listening`.
  expect(mascotMood({ writing: false, thinking })).toBe(mood);
});
