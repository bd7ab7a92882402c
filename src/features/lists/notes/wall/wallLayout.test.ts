/*
 * Checks the wall's arithmetic without rendering anything: weights of notes, their columns, the
 * stacking of pieces and the choice of those to draw. Heights that cards would report are supplied
 * by `measuredAt`.
 */
import { expect, test } from 'vitest';
import { sampleNote } from '../sampleNote';
import { noteWeight } from './noteColumns';
import { GAP, type Piece, placePieces, placesToDraw, wallPieces } from './wallLayout';

const letters = (count: number) => 'я'.repeat(count);
const notesOf = (texts: string[]) => texts.map((text, at) => sampleNote({ id: `${at}`, text }));
const shortOnes = (count: number) => notesOf(Array(count).fill('Код'));
/**
 * Over both limits: 50 letters need 3 lines of 20 and count as 2, 200 need 10 and count as 4. With
 * the constant 2 that makes 8.
 */
const HEAVY = `${letters(50)}\n${letters(200)}`;

test.each([
  [' ', 3],
  [letters(20), 3],
  [letters(21), 4],
  [`${letters(10)}\n${letters(200)}`, 7],
  [HEAVY, 8],
])('weight of text %#', (text, weight) => {
  expect(noteWeight(sampleNote({ text }))).toBe(weight);
});

test.each([
  [[], '', 'L'],
  [['а'], 'L', 'R'],
  [['а', 'б'], 'LR', 'R'],
  [['а', 'б', 'в', 'г', 'д'], 'LRLRL', 'R'],
  // The left column is heavier, but still gets the tile.
  [[HEAVY, 'б', 'в'], 'LRR', 'L'],
])('wall %#: the columns of the cards and the tile', (texts, cards, tile) => {
  const sides = wallPieces(notesOf(texts), true).map(({ column }) => 'LR'[column]);
  expect(sides.join('')).toBe(cards + tile);
});

const measuredAt = (height: number, pieces: Piece[]) =>
  new Map(pieces.map(({ key, note }) => [key, { height, note }]));

// Two cards on the left: 90 + 10 + 90 = 190, without a gap after the last one.
test('the wall is as high as its longer column', () => {
  const pieces = wallPieces(shortOnes(3), false);
  const { places, height } = placePieces(pieces, measuredAt(90, pieces));
  expect(places.map(({ top }) => top)).toEqual([0, 0, 90 + GAP]);
  expect(height).toBe(180 + GAP);
});

// The 100 measured cards fill 50 rows of 90 + 10, so the first guess starts at 5000. The limit is
// (floor(5000 / 1500) + 2) × 1500 = 7500.
test('a long wall cannot be scrolled far past the measured cards', () => {
  const pieces = wallPieces(shortOnes(500), false);
  const { height } = placePieces(pieces, measuredAt(90, pieces.slice(0, 100)));
  expect(height).toBeGreaterThan(5000 + 1000);
  expect(height).toBeLessThanOrEqual(5000 + 3000);
});

test('distant cards are not rendered, except a changed one above, which moves the others', () => {
  const notes = shortOnes(500);
  const measured = measuredAt(90, wallPieces(notes, false));
  const edited = notes.map((note) =>
    note.id === '4' || note.id === '400' ? { ...note, text: 'Шифр' } : { ...note },
  );
  // Row 50 spans 5000 to 5090 and row 51 starts at 5100, hence 100 to 103. Copied notes with equal
  // fields still count as measured; the changed 400 lies below the range.
  const { places } = placePieces(wallPieces(edited, false), measured);
  expect(placesToDraw(places, 5050, 5150).map(({ piece }) => piece.key)).toEqual([
    '4',
    '100',
    '101',
    '102',
    '103',
  ]);
});
