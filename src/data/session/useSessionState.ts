import { type QueryClient, useQuery } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import type { Family, FamilyMember } from '@/contracts/members';
import { ME, type Me } from './me';

export type SessionState =
  | { status: 'loading' | 'anonymous'; member: null; family: null }
  | { status: 'signedIn'; member: FamilyMember; family: Family };

/** Who is signed in, as the query cache has it. Mounted once: what nobody asks for isn't kept fresh. */
export function useSessionState(client: QueryClient): SessionState {
  useQuery<Me>({ ...ME, notifyOnChangeProps: [] });

  // The library brings news a moment late. Whoever has just signed in may be on another screen by
  // then, which would still take them for a stranger.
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
