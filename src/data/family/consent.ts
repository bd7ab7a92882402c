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
    // The key contains the role: a child's consent is another one, given by the guardian.
    queryKey: queryKeyOf(CONSENT_KEY, useMe(), member?.role ?? ''),
    queryFn: consentStatus,
    enabled: member !== null,
    staleTime: 0,
    retry: false,
  });
}

/**
 * Whether Тамиро may read what the member writes. This can change on another device at any time, so
 * every screen that shows it refetches it.
 */
export function useConsent() {
  const client = useQueryClient();
  const { grantConsent } = useSession();
  const query = useConsentQuery();
  const { data, error, isFetching, refetch } = useQuery(query);

  async function grant() {
    await grantConsent().catch((failure) => {
      // If only the response was lost, the screen mustn't go on saying that there is no consent.
      if (isTransportError(failure)) void refetch();
      throw failure;
    });
    // A fetch that began before the consent would report that there is none.
    await client.cancelQueries({ queryKey: query.queryKey });
    client.setQueryData(query.queryKey, (known) => known && { ...known, granted: true });
  }

  return { granted: data?.granted, error, isFetching, refetch, grant };
}

/** For a tab, which stays mounted: refetches whenever it comes to the front. */
export const useConsentInFront = (isInFront: boolean) =>
  useQuery({ ...useConsentQuery(), subscribed: isInFront }).data?.granted;

/** For the app itself: fetches at once, even if the data is fresh or a fetch is under way. */
export function useAskConsent() {
  const client = useQueryClient();
  const query = useConsentQuery();
  return async () => {
    await client.cancelQueries({ queryKey: query.queryKey });
    await client.fetchQuery(query);
  };
}
