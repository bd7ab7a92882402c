import { useEffect, useState } from 'react';
import { useChatHistory, useOlderPagesDropped } from '@/data/chat/history';
import { flattenChatPages } from '@/data/chat/pages';
import { openAbove } from '../model/awaiting';
import { continueTalk, openTalk, type Talk } from '../model/talk';
import { thinkingState } from '../model/thinking';

type History = ReturnType<typeof useChatHistory>;

/**
 * The member's conversation with Тамиро, kept fresh. `talk` is null until its first page has
 * loaded. `above` has the ids of entries that wait for an answer on pages not loaded yet.
 */
export function useTalk() {
  const [last, setLast] = useState<{ data: History['data']; talk: Talk | null }>({
    data: undefined,
    talk: null,
  });
  const thinking = last.talk && thinkingState(last.talk.entries);
  const history = useChatHistory(true, thinking !== null);
  useOlderPagesDropped();

  const { data } = history;
  let { talk } = last;
  if (data !== last.data) {
    const fetched = data && flattenChatPages(data.pages);
    if (!fetched) talk = null;
    else talk = talk ? continueTalk(talk, fetched) : openTalk(fetched);
    setLast({ data, talk });
  }

  // Without data, a query resets its error during each retry.
  const [error, setError] = useState<Error | null>(null);
  if (history.error && history.error !== error) setError(history.error);
  const retry = () => {
    void history.refetch();
    setError(null);
  };

  const loadOlder = useOlderPages(history);
  const above = openAbove(data?.pages[0]?.waiting ?? [], talk?.entries ?? []);
  return { talk, thinking, above, error, retry, loadOlder };
}

/**
 * Returns a function that requests the next page. It is fetched once no refetch is running, because
 * they would cancel each other. After a failure it is fetched again when a refetch has succeeded.
 */
function useOlderPages(history: History) {
  const { data, hasNextPage, isFetching, isError, fetchNextPage } = history;
  const pages = data?.pages.length ?? 0;
  const [wanted, setWanted] = useState(0);
  const isDue = hasNextPage && !isFetching && !isError && wanted > pages;

  useEffect(() => {
    if (isDue) void fetchNextPage();
  }, [isDue, fetchNextPage]);

  return () => {
    setWanted(pages + 1);
    if (isError && hasNextPage && !isFetching) void fetchNextPage();
  };
}
