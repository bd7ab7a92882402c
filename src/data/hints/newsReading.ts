import { type QueryClient, useMutation, useQueryClient } from '@tanstack/react-query';
import type { ServerHints } from '@/contracts/hints';
import { api } from '../api';
import { HINTS_KEY } from '../cache/keys';
import { useOnFetched } from '../cache/useOnFetched';
import { noteRefusal } from '../session/refusal';
import { useMe } from '../session/useMe';
import { markNewsSeen, newsToSync } from './rules';
import { dropHint, tokenOf } from './server';
import { updateHints, useHints } from './store';

/** Whether the member followed the news item or closed it; null when that isn't known any more. */
type Reading = { memberId: string; id: string; opened: boolean | null };

const ATTEMPTS = 3;

/** Reports in the background, each counted until the app is closed. */
const attempts = new Map<string, number>();
const onTheWay = new Set<string>();

const keyOf = ({ memberId, id }: Reading) => `${memberId}:${id}`;

/** False when somebody else has come meanwhile: nothing was sent. */
async function report(client: QueryClient, { memberId, id, opened }: Reading): Promise<boolean> {
  const token = await tokenOf(memberId);
  if (!token) return false;
  await api.markNewsRead(token, id, { opened });
  await dropHint(client, { memberId, list: 'news', id });
  return true;
}

/** An answer to the news: noted on this phone at once, and reported to the service. */
export function useMarkNewsRead() {
  const client = useQueryClient();
  const { memberId } = useMe();
  const { mutate } = useMutation({
    mutationFn: (reading: Reading) => report(client, reading),
    onSettled: (_sent, _error, reading) => void onTheWay.delete(keyOf(reading)),
  });

  return ({ id, opened }: { id: string; opened: boolean }) => {
    const reading = { memberId, id, opened };
    // First of all: what is noted and not on its way would be reported a second time.
    onTheWay.add(keyOf(reading));
    updateHints((record) => markNewsSeen(record, id, opened));
    mutate(reading);
  };
}

/** Reports what was read without the service. Mounted by the screen that shows the news. */
export function useNewsReadSync() {
  const client = useQueryClient();
  const { memberId } = useMe();
  const { hints, ready } = useHints();

  const reader = ready ? memberId : '';

  // What the service offers once more, it hasn't heard of.
  useOnFetched(HINTS_KEY, reader, () => {
    const offered = client.getQueryData<ServerHints>([HINTS_KEY, reader])?.news ?? [];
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
    const wasSent = await report(client, reading);
    if (!wasSent) attempts.set(key, made);
  } catch (error) {
    noteRefusal(error);
  } finally {
    onTheWay.delete(key);
  }
}
