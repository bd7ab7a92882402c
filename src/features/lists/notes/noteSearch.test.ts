/*
 * Checks the order and the search of notes on small lists from sampleNote. The ids that differ
 * only by case or by one letter show the last tie-break, which runs from the greater id to the
 * smaller one.
 */
import { expect, test } from 'vitest';
import { filterNotes, sortNotes } from './noteSearch';
import { sampleNote } from './sampleNote';

test('the last pinned come first, then the newest, and equal dates are sorted by id', () => {
  // 'New' reads 02:00, but its offset makes it 07:00 UTC, later than the sample's 06:05.
  const notes = [
    sampleNote({ id: 'Z' }),
    sampleNote({ id: 'pinned long ago', pinnedAt: '2025-03-04T12:00:00Z' }),
    sampleNote({ id: 'a' }),
    sampleNote({ id: 'New', createdAt: '2026-03-04T02:00:00-05:00' }),
    sampleNote({ id: 'pinned', pinnedAt: '2026-01-01T12:00:00Z', createdAt: '2020-01-01T12:00Z' }),
  ];
  expect(sortNotes(notes).map(({ id }) => id)).toEqual([
    'pinned',
    'pinned long ago',
    'New',
    'a',
    'Z',
  ]);
});

test('notes with an invalid date are sorted by id', () => {
  // «давно» parses to NaN, and so does any difference with it; NaN is falsy, so the ids decide.
  const notes = [sampleNote({ id: 'a' }), sampleNote({ id: 'b', createdAt: 'давно' })];
  expect(sortNotes(notes).map(({ id }) => id)).toEqual(['b', 'a']);
});

const TEXTS = ['ёлка', 'Елка на балконе', 'Купить хлеб\nи молоко', 'Wi-Fi (дача)'];

test.each([
  ['ЁЛКА', ['ёлка', 'Елка на балконе']],
  [' молоко  хлеб', ['Купить хлеб\nи молоко']],
  ['молоко ёлка', []],
  ['fi (', ['Wi-Fi (дача)']],
  ['  ', TEXTS],
])('«%s» finds %j', (query, found) => {
  const notes = TEXTS.map((text) => sampleNote({ text }));
  expect(filterNotes(notes, query).map(({ text }) => text)).toEqual(found);
});
