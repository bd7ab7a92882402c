import type { InfiniteData, QueryClient, QueryKey } from '@tanstack/react-query';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';
import { api } from '../api';
import { requireToken } from '../api/tokenStore';
import { invalidateFamilyData, repliesChangeFamilyData } from '../cache/familyData';
import { chatHistoryKey } from '../cache/kinds';
import { isOnScreen } from '../cache/onScreen';
import { noteRequestFailed, noteServerReached } from '../offline/connectivity';
import { isAppActive, onAppActiveChange } from '../platform/appState';
import { noteUnauthorized } from '../session/unauthorized';
import { isUnattended, onReturn } from '../stores/unattended';

const WAIT_MS = 20_000;
const FIRST_PAUSE_MS = 3000;
const LONGEST_PAUSE_MS = 60_000;

type Listening = { client: QueryClient; memberId: string };

/**
 * Receives all changes of the member's chat by long polling while the app is in the foreground.
 * Returns a function that stops it. On an unattended phone it polls only if the chat is open.
 */
export function listenToChat({ client, memberId }: Listening): () => void {
  /** The cursor of the last response. After a time in the background, polling continues from it. */
  let since: string | undefined;
  let running: AbortController | null = null;

  const listen = async (signal: AbortSignal) => {
    for (let failures = 0; !signal.aborted; ) {
      if (isUnattended() && !isChatOpen()) {
        await until(signal, onReturn);
        continue;
      }
      try {
        await hear(signal);
        failures = 0;
      } catch (error) {
        if (signal.aborted) return;
        noteRequestFailed(error);
        noteUnauthorized(error);
        await until(signal, (end) => {
          const pause = Math.min(FIRST_PAUSE_MS * 2 ** failures, LONGEST_PAUSE_MS);
          const timer = setTimeout(end, pause);
          return () => clearTimeout(timer);
        });
        failures += 1;
      }
    }
  };

  const isChatOpen = () => {
    const history = client.getQueryCache().find({ queryKey: chatHistoryKey(memberId) });
    return history !== undefined && isOnScreen(history);
  };

  const hear = async (signal: AbortSignal) => {
    const asked = { waitMs: WAIT_MS, since };
    const { changed, cursor } = await api.chatUpdates(await requireToken(), asked, signal);
    noteServerReached();
    if (changed) await showReplies();
    since = cursor;
  };

  const showReplies = async () => {
    const queryKey = chatHistoryKey(memberId);
    await refreshNewestPage(client, queryKey);
    const history = client.getQueryData<InfiniteData<ChatHistoryResponse>>(queryKey);
    const newest = history?.pages[0]?.entries ?? [];
    if (repliesChangeFamilyData(newest, since)) void invalidateFamilyData(client);
  };

  const restart = (isActive: boolean) => {
    running?.abort();
    running = isActive ? new AbortController() : null;
    if (running) void listen(running.signal);
  };

  restart(isAppActive());
  const stopWatching = onAppActiveChange(restart);
  return () => {
    stopWatching();
    restart(false);
  };
}

/** Resolves once the newest page is refetched: the next reply must not wait for older ones. */
const refreshNewestPage = (client: QueryClient, queryKey: QueryKey) =>
  new Promise<void>((resolve) => {
    const cache = client.getQueryCache();
    const history = cache.find({ queryKey });
    const end = () => {
      unsubscribe();
      resolve();
    };
    const unsubscribe = cache.subscribe((event) => {
      const isNews = event.type === 'updated' && event.action.type === 'success';
      if (isNews && event.query === history) end();
    });
    void client.invalidateQueries({ queryKey }).then(end);
  });

/** Resolves when `begin` calls `end`, or when the signal is aborted. */
const until = (signal: AbortSignal, begin: (end: () => void) => () => void) =>
  new Promise<void>((resolve) => {
    const end = () => {
      stop();
      signal.removeEventListener('abort', end);
      resolve();
    };
    const stop = begin(end);
    signal.addEventListener('abort', end);
  });
