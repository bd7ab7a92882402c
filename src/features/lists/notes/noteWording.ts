/*
 * Turns a note into the texts that are shown or read out. The labels build on one another: the
 * editor's line adds the time to the list's line, and the spoken label takes its title from
 * noteParts.
 */
import type { Note } from '@/contracts/lists';
import { formatTime } from '@/contracts/rules/formats';
import type { Instant } from '@/contracts/rules/zonedTime';
import { relativeDayLabel } from '@/time/labels';

/** The first line with text is the title. */
export function noteParts({ text }: Pick<Note, 'text'>) {
  // Trimmed first, so blank lines at the top can't become an empty title; a note of spaces gives
  // two empty strings.
  const written = text.trim();
  const lineEnd = written.indexOf('\n');
  if (lineEnd < 0) return { title: written, preview: '' };
  // The second trim drops the line break itself and blank lines after the title, while those
  // inside the preview stay.
  return { title: written.slice(0, lineEnd).trim(), preview: written.slice(lineEnd).trim() };
}

/** «Мама · вчера», «6 мар» */
export function noteMetaLabel(note: Note, author: string | null, now: Instant, timeZone: string) {
  const day = relativeDayLabel(note.createdAt, now, timeZone);
  return author ? `${author} · ${day}` : day;
}

/** «Мама · сегодня, 09:05» */
export const noteEditorMeta = (note: Note, author: string | null, now: Instant, timeZone: string) =>
  `${noteMetaLabel(note, author, now, timeZone)}, ${formatTime(note.createdAt, timeZone)}`;

/** «Заметка, закреплена, только я: Код домофона» */
export function noteSpokenLabel(note: Note) {
  const words = ['Заметка'];
  if (note.pinnedAt) words.push('закреплена');
  if (note.visibility === 'PRIVATE') words.push('только я');
  return `${words.join(', ')}: ${noteParts(note).title}`;
}

/** Null for somebody who has left the family. */
export const noteAuthor = (
  { authorMemberId }: Note,
  members: ReadonlyMap<string, { displayName: string }>,
) => members.get(authorMemberId ?? '')?.displayName ?? null;
