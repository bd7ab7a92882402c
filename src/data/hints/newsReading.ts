import { type QueryClient, useMutation, useQueryClient } from '@tanstack/react-query';
import type { ServerHints } from '@/contracts/hints';
import { api } from '../api';
import { SignedOutError } from '../api/errors';
import { HINTS_KEY } from '../cache/keys';
import { queryKeyOf } from '../cache/kinds';
import { useOnFetched } from '../cache/useOnFetched';
import { tokenOf } from '../session/tokenOf';
import { noteUnauthorized } from '../session/unauthorized';
import { useMe } from '../session/useMe';
import { markNewsSeen, newsToSync } from './rules';
import { dropHint } from './server';
import { updateHints, useHints } from './store';

/** `opened`: whether the member followed the news item or closed it; null if that isn't known. */
type Reading = { memberId: string; id: string; opened: boolean | null };

const ATTEMPTS = 3;

/** How often the app has tried to report each reading since it was started. */
const attempts = new Map<string, number>();
const onTheWay = new Set<string>();

const keyOf = ({ memberId, id }: Reading) => `${memberId}:${id}`;

async function report(client: QueryClient, { memberId, id, opened }: Reading) {
  await api.markNewsRead(await tokenOf(client, memberId), id, { opened });
  await dropHint(client, { memberId, list: 'news', id });
}

/** Marks a news item as read: at once on this phone, then on the service. */
export function useMarkNewsRead() {
  const client = useQueryClient();
  const { memberId } = useMe();
  const { mutate } = useMutation({
    mutationFn: (reading: Reading) => report(client, reading),
    onSettled: (_sent, _error, reading) => void onTheWay.delete(keyOf(reading)),
  });

  return ({ id, opened }: { id: string; opened: boolean }) => {
    const reading = { memberId, id, opened };
    // Must come first: `useNewsReadSync` reports everything that is marked and not being sent.
    onTheWay.add(keyOf(reading));
    updateHints((record) => markNewsSeen(record, id, opened));
    mutate(reading);
  };
}

/** Reports news that were read offline. Mounted by the screen that shows them. */
export function useNewsReadSync() {
  const client = useQueryClient();
  const { memberId } = useMe();
  const { hints, ready } = useHints();

  const reader = ready ? memberId : '';

  // News that the service still offers, although they were read here, must be reported.
  useOnFetched(HINTS_KEY, reader, () => {
    const offered =
      client.getQueryData<ServerHints>(queryKeyOf(HINTS_KEY, { memberId: reader }))?.news ?? [];
    for (const reading of newsToSync(offered, hints)) {
      void syncRead(client, { memberId: reader, ...reading });
    }
  });
}

export async function syncRead(client: QueryClient, reading: Reading) {
  const key = keyOf(reading);
  const made = attempts.get(key) ?? 0;
  if (onTheWay.has(key) || made >= ATTEMPTS) return;
  attempts.set(key, made + 1);
  onTheWay.add(key);
  try {
    await report(client, reading);
  } catch (error) {
    // Nothing was sent, so this attempt doesn't count.
    if (error instanceof SignedOutError) attempts.set(key, made);
    noteUnauthorized(error);
  } finally {
    onTheWay.delete(key);
  }
}
