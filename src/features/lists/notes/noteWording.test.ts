/*
 * Checks how a note is put into words: its title and preview, the author and time line of the
 * editor, and the label for a screen reader. The time and the zone are passed in, so the results
 * don't depend on the machine's clock.
 */
import { expect, test } from 'vitest';
import { noteAuthor, noteEditorMeta, noteParts, noteSpokenLabel } from './noteWording';
import { sampleNote } from './sampleNote';

test.each([
  ['Код домофона', 'Код домофона', ''],
  ['\n  \n Размеры \r\n\nЛёва — 146\n\nЛиза — 122\n', 'Размеры', 'Лёва — 146\n\nЛиза — 122'],
  [' \n ', '', ''],
])('title and preview of %j', (text, title, preview) => {
  expect(noteParts({ text })).toEqual({ title, preview });
});

test.each([
  ['anna', '2026-03-04T06:05:00Z', 'Мама · сегодня, 09:05'],
  ['anna', '2026-03-03T20:59:00Z', 'Мама · вчера, 23:59'],
  ['has left', '2026-03-03T21:00:00Z', 'сегодня, 00:00'],
  [null, '2025-12-31T12:00:00Z', '31 дек 2025, 15:00'],
])('written by %s at %s: %s', (authorMemberId, createdAt, label) => {
  // In Moscow, 20:59 UTC on the 3rd is still 23:59 of yesterday, and one minute later today has
  // begun. An author who isn't in the map leaves only the date.
  const note = sampleNote({ authorMemberId, createdAt });
  const author = noteAuthor(note, new Map([['anna', { displayName: 'Мама' }]]));
  expect(noteEditorMeta(note, author, '2026-03-04T12:00:00Z', 'Europe/Moscow')).toBe(label);
});

test.each([
  [{}, 'Заметка: Код домофона'],
  [{ visibility: 'PRIVATE' }, 'Заметка, только я: Код домофона'],
  [
    { visibility: 'PRIVATE', pinnedAt: '2026-03-04T12:00:00Z' },
    'Заметка, закреплена, только я: Код домофона',
  ],
] as const)('%j is read out as «%s»', (fields, label) => {
  expect(noteSpokenLabel(sampleNote(fields))).toBe(label);
});
