import { useInfiniteQuery } from '@tanstack/react-query';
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
