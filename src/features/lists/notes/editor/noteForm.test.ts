/*
 * Checks the note form's rules: when a list counts as loaded, what «Готово» does and which flags
 * are raised. Each row of the main table goes through the helpers in order, from readiness to the
 * action and its flags.
 */
import { expect, test } from 'vitest';
import { sampleNote } from '../sampleNote';
import {
  noteDoneAction,
  noteEditReady,
  noteFormFlags,
  noteListLoaded,
  noteMissing,
} from './noteForm';

test.each([
  ['is being refreshed', { isSuccess: true, isFetching: true }],
  ['could not be refreshed', { isSuccess: false, isFetching: false }],
])('a list that %s counts as loaded only for a note that has been found', (_case, list) => {
  expect(noteListLoaded(list, false)).toBe(false);
  expect(noteListLoaded(list, true)).toBe(true);
});

/**
 * The last three share a `noteId`; with no note, `listLoaded` alone separates waiting from not
 * found.
 */
const EDITORS = {
  new: { noteId: undefined, listLoaded: false, note: null },
  awaited: { noteId: 'note', listLoaded: false, note: null },
  found: { noteId: 'note', listLoaded: true, note: sampleNote() },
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
  ['awaited', '', 'blocked', 'canRemove doneBlocked'],
  ['missing', 'Код подъезда', 'leave', ''],
] as const)('a note that is %s, with %j: %s', (editor, text, action, raised) => {
  const { noteId, listLoaded, note } = EDITORS[editor];
  // For a new note `note?.text` is undefined, so `unchanged` is false and any text within the
  // limit is saved.
  const form = {
    editing: noteId !== undefined,
    editReady: noteEditReady(noteId, listLoaded),
    missing: noteMissing(noteId, listLoaded, note),
    unchanged: note?.text === text.trim(),
    text,
  };
  const flags = Object.entries(noteFormFlags({ ...form, saving: false, found: !!note, action }));

  expect(noteDoneAction(form)).toBe(action);
  // Names are joined in the order `noteFormFlags` returns them, so reordering its fields would
  // fail the rows with several flags.
  expect(flags.flatMap(([name, isOn]) => (isOn ? name : [])).join(' ')).toBe(raised);
});
