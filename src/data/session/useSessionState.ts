import { type QueryClient, useQuery } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import type { Family, FamilyMember } from '@/contracts/members';
import { ME, type Me } from './me';

export type SessionState =
  | { status: 'loading' | 'anonymous'; member: null; family: null }
  | { status: 'signedIn'; member: FamilyMember; family: Family };

/** The signed-in member from the query cache. Mounted once, as the observer that refetches need. */
export function useSessionState(client: QueryClient): SessionState {
  useQuery<Me>({ ...ME, notifyOnChangeProps: [] });

  // TanStack Query notifies a moment late. After a sign-in, the next screen may already be mounted
  // by then, and would still find nobody signed in.
  const me = useSyncExternalStore(
    (notify) =>
      client.getQueryCache().subscribe(({ type, query }) => {
        if (type === 'updated' && query.queryKey[0] === ME.queryKey[0]) notify();
      }),
    () => client.getQueryData<Me>(ME.queryKey),
  );
  if (me) return { status: 'signedIn', ...me };
  return { status: me === null ? 'anonymous' : 'loading', member: null, family: null };
}
