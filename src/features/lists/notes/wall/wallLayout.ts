import type { Note } from '@/contracts/lists';
import { noteColumns, noteWeight, tileColumn } from './noteColumns';

export const GAP = 10;
export const TILE_HEIGHT = 96;
const GUESSED_LINE = 22;
/** How far the wall extends below its last measured card, at least; at most twice as far. */
const RUN_OUT = 1500;

/** A card, or, without a note, the tile that creates one. */
export type Piece = { key: string; note: Note | null; column: number; row: number; guess: number };

/** By key: the height of a piece when it was last rendered, and its note at the time. */
export type Measured = ReadonlyMap<string, { height: number; note: Note | null }>;

export type Place = { piece: Piece; top: number; bottom: number; isMeasured: boolean };

/** In reading order. */
export function wallPieces(notes: readonly Note[], hasTile: boolean): Piece[] {
  const columns = noteColumns(notes);
  const counts = [0, 0];
  const pieceOf = (note: Note | null, column: number): Piece => {
    const row = counts[column] ?? 0;
    counts[column] = row + 1;
    const guess = note ? noteWeight(note) * GUESSED_LINE : TILE_HEIGHT;
    return { key: note?.id ?? 'new', note, column, row, guess };
  };
  const right = new Set(columns[1]);
  const cards = notes.map((note) => pieceOf(note, right.has(note) ? 1 : 0));
  return hasTile ? [...cards, pieceOf(null, tileColumn(columns))] : cards;
}

/**
 * Stacks the pieces. The wall ends a few screens below the last measured card, and grows while
 * people scroll: after a fast scroll past estimated cards, it would jump on the way back.
 */
export function placePieces(pieces: readonly Piece[], measured: Measured) {
  const ends = [0, 0];
  let firstGuess = Number.POSITIVE_INFINITY;

  const places = pieces.map((piece): Place => {
    const known = measured.get(piece.key);
    const top = ends[piece.column] ?? 0;
    const bottom = top + (known?.height ?? piece.guess);
    ends[piece.column] = bottom + GAP;
    if (!known) firstGuess = Math.min(firstGuess, top);
    return { piece, top, bottom, isMeasured: !!known && looksAlike(known.note, piece.note) };
  });

  const reach = (Math.floor(firstGuess / RUN_OUT) + 2) * RUN_OUT;
  return { places, height: Math.min(Math.max(...ends) - GAP, reach) };
}

const looksAlike = (a: Note | null, b: Note | null) =>
  a?.text === b?.text && a?.pinnedAt === b?.pinnedAt && a?.visibility === b?.visibility;

/** The pieces between two heights, and those above that are new or changed, to be measured. */
export const placesToDraw = (places: readonly Place[], from: number, to: number) =>
  places.filter(({ top, bottom, isMeasured }) => top < to && (bottom > from || !isMeasured));
