import type { Note } from '@/contracts/lists';
import { noteParts } from '../noteWording';

const LETTERS_IN_LINE = 20;

/** Roughly how many lines high its card is: 3 to 8. */
export function noteWeight(note: Note): number {
  const { title, preview } = noteParts(note);
  return Math.max(1, lines(title, 2)) + lines(preview, 4) + 2;
}

const lines = (text: string, most: number) =>
  Math.min(most, Math.ceil(text.length / LETTERS_IN_LINE));

/** Each note goes to the shorter column, or to the left one if they are equal. */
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

/** The column of «Новая заметка». It depends on the number of notes, not on their weight. */
export const tileColumn = ([left, right]: readonly [Note[], Note[]]) =>
  left.length === 0 || left.length < right.length ? 0 : 1;
