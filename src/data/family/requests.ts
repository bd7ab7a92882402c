import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import type { ChildJoinDecision } from '@/contracts/childJoin';
import type { MemberChangeDecision } from '@/contracts/family';
import { api } from '../api';
import { refreshKinds } from '../cache/familyData';
import { CHILD_JOINS_KEY, ME_KEY, MEMBER_REQUESTS_KEY, REWARDS_KEY } from '../cache/keys';
import type { Kind } from '../cache/kinds';
import { useAskingScreen } from '../cache/onScreen';
import { useSession } from '../session/SessionProvider';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';

function useQueue<Queue>(kind: Kind, fetch: (token: string) => Promise<Queue>, enabled: boolean) {
  const { familyId, memberId } = useMe();
  return useQuery({
    queryKey: [kind, familyId, memberId],
    queryFn: async () => fetch(await requireToken()),
    enabled: enabled && familyId !== '',
    meta: useAskingScreen(),
  });
}

/** Children who ask to be let in: into the family, or into their own place from a new device. */
export const useChildJoins = (enabled: boolean) =>
  useQueue(CHILD_JOINS_KEY, api.childJoins, enabled);

/** Removals and changes of role that wait for an answer: the member's own, or somebody else's. */
export const useMemberRequests = (enabled: boolean) =>
  useQueue(MEMBER_REQUESTS_KEY, api.memberRequests, enabled);

/**
 * Refused or not, `catchUp` reads anew what the answer may have changed. A failure is told at once.
 * A success stays pending until the request has left the screen, so that nobody answers it twice:
 * what follows it belongs behind `mutateAsync`, since the row that asked is gone by then.
 */
function useAnswer<Input>(
  send: (token: string, input: Input) => Promise<unknown>,
  catchUp: (input: Input, hasWorked: boolean) => Promise<void>,
) {
  return useMutation({
    mutationFn: async (input: Input) => send(await requireToken(), input),
    onSuccess: (_answer, input) => catchUp(input, true),
    onError: (_error, input) => void catchUp(input, false),
  });
}

export function useDecideChildJoin() {
  const client = useQueryClient();
  return useAnswer(
    (token, { requestId, ...decision }: ChildJoinDecision & { requestId: string }) =>
      api.decideChildJoin(token, requestId, decision),
    async ({ approve }) => {
      await refreshKinds(
        client,
        approve ? [CHILD_JOINS_KEY, REWARDS_KEY, ME_KEY] : [CHILD_JOINS_KEY],
      );
    },
  );
}

/** `leaves`: to accept is to be removed from the family. */
export type MemberAnswer = MemberChangeDecision & { requestId: string; leaves: boolean };

export function useDecideMemberRequest() {
  const client = useQueryClient();
  const { signOut } = useSession();
  return useAnswer(
    (token, { requestId, accept }: MemberAnswer) =>
      api.decideMemberRequest(token, requestId, { accept }),
    async ({ accept, leaves }, hasWorked) => {
      // The session has ended with it. Whoever agreed to that needn't be told.
      if (hasWorked && accept && leaves) return signOut().catch(() => {});
      // The member first: somebody who is a child now must not ask for what only adults may see.
      await refreshKinds(client, [ME_KEY]);
      await (accept ? client.invalidateQueries() : refreshKinds(client, [MEMBER_REQUESTS_KEY]));
    },
  );
}

/** Takes back one of the member's own requests, by its id. */
export function useCancelMemberRequest() {
  const client = useQueryClient();
  return useAnswer(api.cancelMemberRequest, async () => {
    // The other one may have been quicker to agree.
    await refreshKinds(client, [ME_KEY]);
    await refreshKinds(client, [MEMBER_REQUESTS_KEY]);
  });
}
