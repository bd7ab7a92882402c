import { type QueryClient, useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import type { ServerHints } from '@/contracts/hints';
import { APP_VERSION } from '@/contracts/rules/appVersion';
import { api } from '../api';
import { requireToken } from '../api/tokenStore';
import { HINTS_KEY } from '../cache/keys';
import { queryKeyOf } from '../cache/kinds';
import { useCurrentScreen } from '../cache/onScreen';
import { appVersion } from '../platform/build';
import { clientPlatform } from '../platform/client';
import { tokenOf } from '../session/tokenOf';
import { useMe } from '../session/useMe';

const STALE_MS = 60_000;

/** Tips, news and notices about new family members. */
export function useServerHints() {
  const { memberId } = useMe();
  return useQuery({
    queryKey: queryKeyOf(HINTS_KEY, { memberId }),
    queryFn: async () => api.hints(await requireToken(), introduction()),
    enabled: memberId !== '',
    meta: useCurrentScreen(),
    staleTime: STALE_MS,
  });
}

function introduction() {
  const version = appVersion() ?? '';
  return {
    platform: clientPlatform(),
    // The service would reject the whole request if the version had another format.
    appVersion: APP_VERSION.test(version) ? version : undefined,
  };
}

/** Removes a hint that the member has answered. A fetch under way would bring it back. */
export async function dropHint(
  client: QueryClient,
  { memberId, list, id }: { memberId: string; list: 'news' | 'joined'; id: string },
) {
  const queryKey = queryKeyOf(HINTS_KEY, { memberId });
  await client.cancelQueries({ queryKey });
  client.setQueryData<ServerHints>(
    queryKey,
    (hints) => hints && { ...hints, [list]: hints[list]?.filter((item) => item.id !== id) },
    // Keep the timestamp, so that the next refetch isn't delayed.
    { updatedAt: client.getQueryState(queryKey)?.dataUpdatedAt },
  );
}

/** Removes a notice such as «Лена теперь в семье» as soon as it is read. */
export function useMarkJoinedSeen() {
  const client = useQueryClient();
  const { memberId } = useMe();
  const drop = (id: string) => dropHint(client, { memberId, list: 'joined', id });

  const { mutate } = useMutation({
    mutationFn: async (id: string) => api.markJoinedSeen(await tokenOf(client, memberId), id),
    onMutate: drop,
    // Again, because a refetch in the meantime may have brought it back.
    onSuccess: (_answer, id) => drop(id),
    onError: () => void client.invalidateQueries({ queryKey: queryKeyOf(HINTS_KEY, { memberId }) }),
  });
  return mutate;
}
