import { type InfiniteData, useInfiniteQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';
import { api } from '../api';
import { requireToken } from '../api/tokenStore';
import { chatHistoryKey } from '../cache/kinds';
import { useCurrentScreen } from '../cache/onScreen';
import { useMe } from '../session/useMe';
import { withFreshEntries } from './pages';

type ChatPages = InfiniteData<ChatHistoryResponse>;

const ANSWER_POLL_MS = 3000;

const pageAt = (loaded: ChatPages | undefined, cursor: string) =>
  loaded?.pages[loaded.pageParams.indexOf(cursor)];

/** The member's chat history, page by page. `fast` polls while a reply is awaited. */
export function useChatHistory(enabled: boolean, fast = false) {
  const { memberId } = useMe();
  return useInfiniteQuery({
    queryKey: chatHistoryKey(memberId),
    queryFn: async (context) => {
      const { client, queryKey, pageParam: cursor, signal } = context;
      // A refetch loads page after page. Without a change, the older ones needn't be requested.
      const { isInvalidated: isChanged, fetchMeta } = client.getQueryState(queryKey) ?? {};
      const known = !isChanged && cursor !== null && pageAt(client.getQueryData(queryKey), cursor);
      if (known) return known;

      // A second refetch often follows soon: `signal` aborts this one to free the connection.
      const page = await api.chatHistory(await requireToken(), { cursor }, signal);
      if (isChanged && fetchMeta?.fetchMore) {
        // One more page makes the query valid again, but the others may still lack the change.
        setTimeout(() => client.invalidateQueries({ queryKey, refetchType: 'none' }));
      }
      const loaded = client.getQueryData<ChatPages>(queryKey);
      if (cursor !== null || !loaded || loaded.pages.length < 2 || signal.aborted) return page;
      const [first, ...older] = loaded.pages;
      const newest = withFreshEntries(first, page);
      if (!newest || !isChanged) return newest ?? page;

      // Shown at once, as it may contain a reply. The older pages are still to be refetched.
      client.setQueryData(queryKey, { ...loaded, pages: [newest, ...older] });
      void client.invalidateQueries({ queryKey, refetchType: 'none' });
      return page;
    },
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
    enabled: enabled && memberId !== '',
    meta: useCurrentScreen(),
    refetchInterval: fast && ANSWER_POLL_MS,
  });
}

/**
 * Drops older pages when the chat unmounts. After a change, all cached pages are refetched one after
 * another, which would slow down the next visit.
 */
export function useOlderPagesDropped() {
  const client = useQueryClient();
  const { memberId } = useMe();

  useEffect(
    () => () => {
      const queryKey = chatHistoryKey(memberId);
      const data = client.getQueryData<ChatPages>(queryKey);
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
