import { useQuery, useQueryClient } from '@tanstack/react-query';
import type { ConsentStatus } from '@/contracts/family';
import { CONSENT_KEY } from '../cache/keys';
import { useSession } from '../session/SessionProvider';

/**
 * Whether Тамиро may read what the member writes. It can be given or withdrawn elsewhere at any
 * time, so every screen that shows it asks anew.
 */
export function useConsent() {
  const client = useQueryClient();
  const { member, consentStatus, grantConsent } = useSession();
  // In another role it is another consent: a child's is given by their guardian.
  const queryKey = [CONSENT_KEY, member?.id, member?.role];
  const { data, error, isFetching, refetch } = useQuery<ConsentStatus>({
    queryKey,
    queryFn: consentStatus,
    enabled: member !== null,
    staleTime: 0,
    retry: false,
  });

  async function grant() {
    await grantConsent();
    // An answer that was asked for before would say that there is none.
    await client.cancelQueries({ queryKey });
    client.setQueryData<ConsentStatus>(queryKey, (known) => known && { ...known, granted: true });
  }

  return { granted: data?.granted, error, isFetching, refetch, grant };
}
