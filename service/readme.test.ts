/*
 * Checks the examples in the README against the demo assistant, so that the table and the replies
 * can't drift apart. Each table row that opens with a quoted phrase becomes one test. The phrases
 * of a row are asked in order of one shared `demo`, and `wordsFor` puts the last reply into the
 * table's own words for comparison.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { demoOn, MONDAY } from './testing/demoOn';

const demo = demoOn(MONDAY);

/**
 * The text before the first bar is an empty cell, so the destructuring below skips it.
 */
const rows = readFileSync(new URL('README.md', import.meta.url), 'utf8')
  .split('\n')
  .filter((line) => line.startsWith('| «'))
  .map((line) => line.split('|').map((cell) => cell.trim()))
  .map(([, said = '', brings = '']) => ({ said, brings: brings.replaceAll('`', '') }));

/** Describes an entry as the README's table does, in its middle column. */
function wordsFor(entry: ChatAssistantEntry) {
  switch (entry.type) {
    case 'notice':
      return [entry.payload.reason];
    case 'clarification':
      return [entry.payload.field];
    case 'answer':
    case 'assistant_message':
      return [entry.payload.kind];
    case 'chat_reply':
      return entry.payload.actions ?? [];
    case 'edit_offer': {
      const { operation, resolution, bulk, approximate, candidates } = entry.payload;
      // A bulk offer is marked only as `bulk`, however many candidates it has.
      const isSeveral = !bulk && candidates.length > 1;
      const marks = { auto: resolution?.auto, bulk, approximate, several: isSeveral };
      return [operation, ...Object.entries(marks).flatMap(([mark, is]) => (is ? [mark] : []))];
    }
    default:
      return [];
  }
}

test.each(rows)('$said is answered with $brings', async ({ said, brings }) => {
  let words: string[] = [];
  for (const phrase of said.split(' → ')) {
    // The slice takes off the quotation marks: «Привет» is asked as Привет.
    const entry = await demo.anna.ask(phrase.slice(1, -1));
    words = [entry.type, ...wordsFor(entry)];
  }
  // A row may name only the entry's type. If it says more, it must say everything.
  expect(brings.includes(' ') ? words.join(' ') : words[0]).toBe(brings);
});
