import { useEffect, useState } from 'react';
import { useChatHistory, useOlderPagesDropped } from '@/data/chat/history';
import { flattenChatPages } from '@/data/chat/pages';
import { openAbove } from '../model/awaiting';
import { continueTalk, openTalk, type Talk } from '../model/talk';
import { thinkingState } from '../model/thinking';

type History = ReturnType<typeof useChatHistory>;

/**
 * The member's talk with Тамиро, kept fresh. `talk` is null until its first page is there; `above`
 * names what waits for an answer on pages that aren't.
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

  // A query without data forgets its error for the length of every new try.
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
 * A wish for the next page lasts until that page is there: a refresh would cancel the request, or
 * be cancelled by it. After a failure it waits for the next refresh that gets through.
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
