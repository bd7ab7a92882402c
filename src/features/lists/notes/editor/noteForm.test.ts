import { expect, test } from 'vitest';
import { sampleNote } from '../sampleNote';
import { noteDoneAction, noteState } from './noteForm';

test.each([
  // list, fetching, in the list, seen before
  ['pending', true, false, false, 'loading'],
  ['error', false, false, false, 'failed'],
  ['error', false, true, true, 'failed'],
  ['error', true, true, true, 'loading'],
  ['success', true, true, true, 'found'],
  ['success', true, false, false, 'loading'],
  ['success', true, false, true, 'missing'],
  ['success', false, false, false, 'missing'],
] as const)('%s, %s, %s, %s: %s', (status, isFetching, isFound, wasFound, state) => {
  const lookup = { list: { status, isFetching }, isFound, wasFound };
  expect(noteState({ ...lookup, editing: true })).toBe(state);
  expect(noteState({ ...lookup, editing: false })).toBe('new');
});

test.each([
  ['new', ' \n', 'leave'],
  ['new', 'Код домофона', 'save'],
  ['found', ' Код домофона\n', 'leave'],
  ['found', 'Код подъезда', 'save'],
  ['found', ' ', 'blocked'],
  ['failed', 'Код подъезда', 'blocked'],
  ['loading', 'Код подъезда', 'blocked'],
  ['missing', '', 'leave'],
] as const)('«Готово» on a %s note with %j: %s', (state, text, action) => {
  const note = state === 'new' || state === 'missing' ? null : sampleNote();
  expect(noteDoneAction(state, note, text)).toBe(action);
});
