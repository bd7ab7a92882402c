import { type InfiniteData, useInfiniteQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { api } from '../api';
import { chatHistoryKey } from '../cache/keys';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';
import { useSessionDropOn401 } from '../session/useSessionDropOn401';

const POLL_MS = 15_000;
const FAST_POLL_MS = 3000;

/** The member's talk with the assistant, page by page. `fast`: an answer is awaited. */
export function useChatHistory(enabled: boolean, fast = false) {
  const { memberId } = useMe();
  const history = useInfiniteQuery({
    queryKey: chatHistoryKey(memberId),
    queryFn: async ({ pageParam }) => api.chatHistory(await requireToken(), { cursor: pageParam }),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
    enabled: enabled && memberId !== '',
    refetchInterval: fast ? FAST_POLL_MS : POLL_MS,
  });
  useSessionDropOn401(history.error);
  return history;
}

/**
 * Every refresh asks for all loaded pages, one after another. The screen that has loaded them
 * lets go of them when it closes, so that the next visit is as quick as the first.
 */
export function useOlderPagesDropped() {
  const client = useQueryClient();
  const { memberId } = useMe();

  useEffect(
    () => () => {
      const queryKey = chatHistoryKey(memberId);
      const data = client.getQueryData<InfiniteData<unknown>>(queryKey);
      if (!data || data.pages.length < 2) return;
      const updatedAt = client.getQueryState(queryKey)?.dataUpdatedAt;
      void client.cancelQueries({ queryKey });
      const newest = { pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1) };
      client.setQueryData(queryKey, newest, { updatedAt });
      void client.invalidateQueries({ queryKey });
    },
    [client, memberId],
  );
}
