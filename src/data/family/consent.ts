import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query';
import type { ConsentStatus } from '@/contracts/family';
import { isTransportError } from '../api/errors';
import { CONSENT_KEY } from '../cache/keys';
import { queryKeyOf } from '../cache/kinds';
import { useSession } from '../session/SessionProvider';
import { useMe } from '../session/useMe';

function useConsentQuery() {
  const { member, consentStatus } = useSession();
  return queryOptions<ConsentStatus>({
    // In another role it is another consent: a child's is given by their guardian.
    queryKey: queryKeyOf(CONSENT_KEY, useMe(), member?.role ?? ''),
    queryFn: consentStatus,
    enabled: member !== null,
    staleTime: 0,
    retry: false,
  });
}

/**
 * Whether Тамиро may read what the member writes. It can be given or withdrawn elsewhere at any
 * time, so every screen that shows it asks anew.
 */
export function useConsent() {
  const client = useQueryClient();
  const { grantConsent } = useSession();
  const query = useConsentQuery();
  const { data, error, isFetching, refetch } = useQuery(query);

  async function grant() {
    await grantConsent().catch((failure) => {
      // When only the answer was lost, nobody should go on reading that they haven't agreed.
      if (isTransportError(failure)) void refetch();
      throw failure;
    });
    // An answer that was asked for before would say that there is none.
    await client.cancelQueries({ queryKey: query.queryKey });
    client.setQueryData(query.queryKey, (known) => known && { ...known, granted: true });
  }

  return { granted: data?.granted, error, isFetching, refetch, grant };
}

/** For a tab, which stays mounted: asks whenever somebody turns to it. */
export const useConsentInFront = (isInFront: boolean) =>
  useQuery({ ...useConsentQuery(), subscribed: isInFront }).data?.granted;

/** For the app: asks at once, whatever is known or being asked already. */
export function useAskConsent() {
  const client = useQueryClient();
  const query = useConsentQuery();
  return async () => {
    await client.cancelQueries({ queryKey: query.queryKey });
    await client.fetchQuery(query);
  };
}
