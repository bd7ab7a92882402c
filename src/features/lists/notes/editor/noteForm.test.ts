import { expect, test } from 'vitest';
import { sampleNote } from '../sampleNote';
import {
  noteDoneAction,
  noteEditReady,
  noteFormFlags,
  noteListLoaded,
  noteMissing,
  noteUnchanged,
} from './noteForm';

test('a list that is being refreshed counts only for a note that has been seen', () => {
  const refreshed = { isSuccess: true, isFetching: true };
  expect(noteListLoaded(refreshed, false)).toBe(false);
  expect(noteListLoaded(refreshed, true)).toBe(true);
});

const EDITORS = {
  new: { noteId: undefined, listLoaded: false, note: null },
  awaited: { noteId: 'note', listLoaded: false, note: null },
  found: { noteId: 'note', listLoaded: true, note: sampleNote() },
  'found before a failed fetch': { noteId: 'note', listLoaded: false, note: sampleNote() },
  missing: { noteId: 'note', listLoaded: true, note: null },
};

test.each([
  ['new', ' \n', 'leave', 'editable'],
  ['new', 'Код домофона', 'save', 'editable'],
  ['found', ' Код домофона\n', 'leave', 'editable canRemove'],
  ['found', 'Код подъезда', 'save', 'editable canRemove'],
  ['new', 'я'.repeat(2001), 'blocked', 'editable doneBlocked'],
  ['found', ` ${'я'.repeat(2000)} `, 'save', 'editable canRemove'],
  ['found', ' ', 'blocked', 'editable canRemove doneBlocked emptied'],
  ['found before a failed fetch', 'Код подъезда', 'blocked', 'editable canRemove doneBlocked'],
  ['awaited', '', 'blocked', 'canRemove doneBlocked'],
  ['missing', 'Код подъезда', 'leave', ''],
] as const)('a note that is %s, with %j: %s', (editor, text, action, raised) => {
  const { noteId, listLoaded, note } = EDITORS[editor];
  const form = {
    editing: noteId !== undefined,
    editReady: noteEditReady(noteId, listLoaded),
    missing: noteMissing(noteId, listLoaded, note),
    unchanged: noteUnchanged(note, text),
    text,
  };
  const flags = Object.entries(noteFormFlags({ ...form, saving: false, found: !!note, action }));

  expect(noteDoneAction(form)).toBe(action);
  expect(flags.flatMap(([name, isOn]) => (isOn ? name : [])).join(' ')).toBe(raised);
});
