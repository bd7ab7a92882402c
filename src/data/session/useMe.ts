import { useSession } from './SessionProvider';

/** The ids for requests and query keys. Both are empty until somebody is signed in. */
export function useMe() {
  const { member, family } = useSession();
  return { memberId: member?.id ?? '', familyId: family?.id ?? '' };
}
