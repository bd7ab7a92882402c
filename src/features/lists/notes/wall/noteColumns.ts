import type { Note } from '@/contracts/lists';
import { noteParts } from '../noteWording';

const LETTERS_IN_LINE = 20;

/** About how many lines its card is high: 3 to 8. */
export function noteWeight(note: Note): number {
  const { title, preview } = noteParts(note);
  return Math.max(1, lines(title, 2)) + lines(preview, 4) + 2;
}

const lines = (text: string, most: number) =>
  Math.min(most, Math.ceil(text.length / LETTERS_IN_LINE));

/** Each note goes to the lighter column, and left when they weigh the same. */
export function noteColumns(notes: readonly Note[]): [left: Note[], right: Note[]] {
  const left: Note[] = [];
  const right: Note[] = [];
  let leftLead = 0;
  for (const note of notes) {
    const goesRight = leftLead > 0;
    (goesRight ? right : left).push(note);
    leftLead += goesRight ? -noteWeight(note) : noteWeight(note);
  }
  return [left, right];
}

/** Where «Новая заметка» stands. It goes by the number of notes, not by their weight. */
export const tileColumn = ([left, right]: readonly [Note[], Note[]]) =>
  left.length === 0 || left.length < right.length ? 0 : 1;
