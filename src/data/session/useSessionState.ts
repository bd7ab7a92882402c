import { type QueryClient, useQuery } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import type { Family, FamilyMember } from '@/contracts/members';
import { ME, type Me } from './me';

export type SessionState =
  /** `isUnanswered`: the first request has failed, and `useSessionProbe` goes on trying. */
  | { status: 'loading'; isUnanswered: boolean; member: null; family: null }
  | { status: 'anonymous'; member: null; family: null }
  | { status: 'signedIn'; member: FamilyMember; family: Family };

/** The signed-in member from the query cache. Mounted once, as the observer that refetches need. */
export function useSessionState(client: QueryClient): SessionState {
  useQuery<Me>({ ...ME, notifyOnChangeProps: [] });

  // TanStack Query notifies a moment late. After a sign-in, the next screen may already be mounted
  // by then, and would still find nobody signed in.
  const subscribe = (notify: () => void) =>
    client.getQueryCache().subscribe(({ type, query }) => {
      if (type === 'updated' && query.queryKey[0] === ME.queryKey[0]) notify();
    });
  const me = useSyncExternalStore(subscribe, () => client.getQueryData<Me>(ME.queryKey));
  const isUnanswered = useSyncExternalStore(subscribe, () => {
    const state = client.getQueryState<Me>(ME.queryKey);
    return (
      state?.data === undefined && Boolean(state?.fetchFailureCount || state?.errorUpdateCount)
    );
  });

  if (me) return { status: 'signedIn', ...me };
  if (me === null) return { status: 'anonymous', member: null, family: null };
  return { status: 'loading', isUnanswered, member: null, family: null };
}
