import type { Note } from '@/contracts/lists';

/** The last pinned first, then the newest. An invalid time is ignored. */
export const sortNotes = (notes: readonly Note[]): Note[] =>
  notes
    .map((note) => ({
      note,
      pinned: note.pinnedAt ? Date.parse(note.pinnedAt) : 0,
      created: Date.parse(note.createdAt),
    }))
    .sort((a, b) => b.pinned - a.pinned || b.created - a.created || byIdDown(a.note, b.note))
    .map(({ note }) => note);

const byIdDown = (a: Note, b: Note) => Number(a.id < b.id) - Number(a.id > b.id);

/** The notes that contain every word, in any order; «ёлка» finds «Елка». */
export function filterNotes(notes: readonly Note[], query: string): Note[] {
  const words = fold(query).split(/\s+/).filter(Boolean);
  return notes.filter((note) => words.every((word) => foldedText(note).includes(word)));
}

const fold = (text: string) => text.toLowerCase().replaceAll('ё', 'е');

// Cached, because every typed letter searches all notes that the family has ever written.
const folded = new WeakMap<Note, string>();

function foldedText(note: Note) {
  const text = folded.get(note) ?? fold(note.text);
  folded.set(note, text);
  return text;
}
