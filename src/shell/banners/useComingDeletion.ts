import { useSession } from '@/data/session/SessionProvider';

/** The planned deletion of the family. Null for children, who aren't told. */
export function useComingDeletion() {
  const { member, family } = useSession();
  return member?.role === 'ADULT' ? (family?.pendingDeletion ?? null) : null;
}
