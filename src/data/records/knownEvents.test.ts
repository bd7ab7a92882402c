/*
 * Checks which cached response is picked for a period, against one query cache that is filled once
 * and shared. No case changes it, so their order doesn't matter.
 */
import { QueryClient } from '@tanstack/react-query';
import { expect, test } from 'vitest';
import { CALENDAR_EVENTS_KEY } from '../cache/keys';
import { knownEvents } from './knownEvents';

/**
 * Days after the 31st run on into April: `march(40)` is 9 April.
 */
const march = (day: number) => new Date(Date.UTC(2025, 2, day));
const keyOf = (memberId: string, from: number, to: number) => [
  CALENDAR_EVENTS_KEY,
  'family',
  memberId,
  march(from).toISOString(),
  march(to).toISOString(),
];

const client = new QueryClient();
client.setQueryData(keyOf('anna', 1, 31), ['month'], { updatedAt: 1 });
client.setQueryData(keyOf('anna', 3, 10), ['later week'], { updatedAt: 2 });
client.setQueryData(keyOf('kostya', 1, 40), ['not hers'], { updatedAt: 3 });
// A query that has no data yet. It would cover all the periods below, but must not be picked.
client.getQueryCache().build(client, { queryKey: keyOf('anna', 1, 40) });

test.each([
  [3, 10, ['later week']],
  [2, 10, ['month']],
  [3, 11, ['month']],
  [28, 35, undefined],
])('the cached events from day %i to %i: %j', (from, to, known) => {
  const me = { familyId: 'family', memberId: 'anna' };
  expect(knownEvents(client, me, { from: march(from), to: march(to) })).toEqual(known);
});
