import { useSession } from '@/data/session/SessionProvider';

/** The planned deletion of the family, as its adults know of it. Children are spared. */
export function useComingDeletion() {
  const { member, family } = useSession();
  return member?.role === 'ADULT' ? (family?.pendingDeletion ?? null) : null;
}
