/*
 * Checks how participant ids become names and colours, above all for somebody who is no longer
 * among the members.
 */
import { expect, test } from 'vitest';
import { dayPeople, entryColor, entryColors, entryPeople } from './entryPeople';

/**
 * Nobody here has the id `gone`, so it plays the participant who has left.
 */
const members = new Map([
  ['anna', { displayName: 'Анна', colorKey: 0 }],
  ['lev', { displayName: 'Лев', colorKey: 3 }],
  ['asya', { displayName: 'Ася', colorKey: 2 }],
]);
const of = (...participantIds: string[]) => ({ participantIds });

// In the second case `gone` loses its name but keeps a neutral stripe. The fallback `grey` is used
// only without participants.
test.each([
  [of('lev', 'anna'), ['Лев', 'Анна'], ['#D98E2B', '#963D4A']],
  [of('gone', 'lev'), ['Лев'], ['#B6B1A9', '#D98E2B']],
  [of(), [], ['grey']],
])('%j: the people %j, the colours %j', (entry, names, colors) => {
  expect(entryPeople(entry, members).map(({ name }) => name)).toEqual(names);
  expect(entryColors(entry, members, 'grey')).toEqual(colors);
  expect(entryColor(entry, members, 'grey')).toBe(colors[0]);
});

// `lev` is in two records and appears once.
test('a day names each of its people once, in order of first appearance', () => {
  expect(dayPeople([of('lev', 'anna'), of('gone'), of('asya', 'lev')], members)).toEqual([
    { id: 'lev', name: 'Лев', color: '#D98E2B' },
    { id: 'anna', name: 'Анна', color: '#963D4A' },
    { id: 'asya', name: 'Ася', color: '#C06A86' },
  ]);
});
