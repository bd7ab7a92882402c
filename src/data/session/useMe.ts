import { useSession } from './SessionProvider';

/** Whose data a request is about. Both are empty until somebody is signed in. */
export function useMe() {
  const { member, family } = useSession();
  return { memberId: member?.id ?? '', familyId: family?.id ?? '' };
}
