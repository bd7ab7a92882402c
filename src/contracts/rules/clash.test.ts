/*
 * Tests the clash search on written schedules, then on generated ones against a plain comparison
 * of all pairs.
 */
import { type ClashSlot, findClashingIds, slotsClash } from './clash';

/**
 * An empty string needs its own branch: `''.split(' ')` gives `['']`, an id that two slots without
 * people would share.
 */
const slot = (id: string, from: string, to: string | null, people: string): ClashSlot => ({
  id,
  startMs: Date.parse(`2025-03-05T${from}Z`),
  endMs: to === null ? null : Date.parse(`2025-03-05T${to}Z`),
  participantIds: people ? people.split(' ') : [],
});

// The third element joins the expected ids in sorted order. In the last row the search from `a`
// has to go on past `b`, which has other people, to reach `c`.
test.each<[string, ClashSlot[], string]>([
  [
    'one after another',
    [slot('a', '10:00', '11:00', 'lev'), slot('b', '11:00', '12:00', 'lev')],
    '',
  ],
  [
    'a minute too long',
    [slot('a', '10:00', '11:01', 'lev'), slot('b', '11:00', '12:00', 'lev')],
    'ab',
  ],
  [
    'an hour is assumed',
    [slot('a', '10:59', '12:00', 'lev'), slot('b', '10:00', null, 'lev')],
    'ab',
  ],
  ['other people', [slot('a', '10:00', '11:00', 'lev'), slot('b', '10:00', '11:00', 'anna')], ''],
  ['nobody at all', [slot('a', '10:00', '11:00', ''), slot('b', '10:00', '11:00', '')], ''],
  [
    'a chain',
    [
      slot('c', '11:30', '13:00', 'anna'),
      slot('b', '10:30', '12:00', 'lev anna'),
      slot('a', '10:00', '11:00', 'lev'),
    ],
    'abc',
  ],
  [
    'a long day with a short visit after a free hour',
    [
      slot('a', '08:00', '20:00', 'lev'),
      slot('b', '09:00', '10:00', 'anna'),
      slot('c', '18:00', '19:00', 'lev'),
    ],
    'ac',
  ],
])('clash detection: %s', (_, slots, clashing) => {
  expect([...findClashingIds(slots)].sort().join('')).toBe(clashing);
});

test('clash detection finds the same events as comparing every pair', () => {
  // The fixed seed repeats the same schedules in each run.
  let seed = 7;
  const random = (below: number) => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % below;
  };
  for (let round = 0; round < 200; round++) {
    const slots = Array.from({ length: 12 }, (_, id): ClashSlot => {
      // Small numbers make overlaps and equal starts frequent; a length of 0 occurs too.
      const startMs = random(24);
      const endMs = startMs + random(5);
      return { id: `${id}`, startMs, endMs, participantIds: [`${random(3)}`, `${random(3)}`] };
    });
    // This uses `slotsClash` itself, so it checks the sorting and the early break, not the overlap
    // rule.
    const inPairs = slots.filter((a) => slots.some((b) => a !== b && slotsClash(a, b)));
    expect(findClashingIds(slots)).toEqual(new Set(inPairs.map(({ id }) => id)));
  }
});
