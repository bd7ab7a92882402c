import { useQuery, useQueryClient } from '@tanstack/react-query';
import type { ChildJoinDecision } from '@/contracts/childJoin';
import { MEMBER_CHANGE_KINDS } from '@/contracts/constants';
import type {
  MemberChangeDecision,
  MemberChangeRequest,
  MemberChangeRequests,
} from '@/contracts/family';
import { api } from '../api';
import { requireToken } from '../api/tokenStore';
import { refreshKinds } from '../cache/familyData';
import { CHILD_JOINS_KEY, ME_KEY, MEMBER_REQUESTS_KEY, REWARDS_KEY } from '../cache/keys';
import { ALL_KINDS, type Kind, queryKeyOf } from '../cache/kinds';
import { useCurrentScreen } from '../cache/onScreen';
import { useSession } from '../session/SessionProvider';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';

function useQueue<Queue>(kind: Kind, fetch: (token: string) => Promise<Queue>, enabled: boolean) {
  const me = useMe();
  return useQuery({
    queryKey: queryKeyOf(kind, me),
    queryFn: async () => fetch(await requireToken()),
    enabled: enabled && me.familyId !== '',
    meta: useCurrentScreen(),
  });
}

/** Children who ask to join the family, or to sign in as one of its members on a new device. */
export const useChildJoins = (enabled: boolean) =>
  useQueue(CHILD_JOINS_KEY, api.childJoins, enabled);

/** Removals and changes of role that wait for an answer, by this member or by somebody else. */
export const useMemberRequests = (enabled: boolean) =>
  useQueue(MEMBER_REQUESTS_KEY, fetchMemberRequests, enabled);

async function fetchMemberRequests(token: string): Promise<MemberChangeRequests> {
  const { incoming, outgoing } = await api.memberRequests(token);
  // A newer service may send other kinds, for which screens have no text.
  const isKnown = ({ kind }: MemberChangeRequest) => MEMBER_CHANGE_KINDS.includes(kind);
  return { incoming: incoming.filter(isKnown), outgoing: outgoing.filter(isKnown) };
}

const ANSWER = { lasts: true, unsaved: 'Ответ не засчитан' } as const;

type JoinAnswer = ChildJoinDecision & { requestId: string };

export const useDecideChildJoin = () =>
  useChange({
    ...ANSWER,
    send: ({ token }, { requestId, ...decision }: JoinAnswer) =>
      api.decideChildJoin(token, requestId, decision),
    refresh: [CHILD_JOINS_KEY, REWARDS_KEY, ME_KEY],
  });

/** `leaves`: accepting removes the member from the family. */
type MemberAnswer = MemberChangeDecision & { requestId: string; leaves: boolean };

export function useDecideMemberRequest() {
  const client = useQueryClient();
  const { agreeToLeave } = useSession();
  return useChange({
    ...ANSWER,
    async send({ token }, { requestId, accept, leaves }: MemberAnswer) {
      if (accept && leaves) return agreeToLeave(requestId);
      await api.decideMemberRequest(token, requestId, { accept });
      // Refetched first: a member who is a child now must not request what only adults may see.
      if (accept) await refreshKinds(client, [ME_KEY]);
    },
    refresh: ALL_KINDS,
  });
}

/** Withdraws one of the member's own requests. It may already be accepted, hence `ME_KEY`. */
export const useCancelMemberRequest = () =>
  useChange({
    send: ({ token }, requestId: string) => api.cancelMemberRequest(token, requestId),
    refresh: [ME_KEY, MEMBER_REQUESTS_KEY],
    lasts: true,
    unsaved: 'Просьба не отменилась',
  });
