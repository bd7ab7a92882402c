import { router } from 'expo-router';
import type { ChildJoinDecision } from '@/contracts/childJoin';
import { useDecideChildJoin, useDecideMemberRequest } from '@/data/family/requests';
import { showActionToast } from '@/data/stores/actionToast';
import { haptics } from '@/ui/primitives/haptics';

type JoinAnswer = ChildJoinDecision & { requestId: string; name: string };

/** An adult's word on a child at the door. */
export function useJoinAnswer() {
  const decision = useDecideChildJoin();

  const answer = async ({ requestId, approve, asKnown, name }: JoinAnswer) => {
    await decision.mutateAsync({ requestId, approve, asKnown });
    if (!approve) return;
    haptics.success();
    showActionToast({ text: `${name} теперь в семье` });
  };

  return { decision, answer };
}

/** `leaves`: to accept is to be removed from the family. */
type ChangeAnswer = { requestId: string; accept: boolean; leaves: boolean };

/** What an adult says to another one who wants them gone, or to be a child. */
export function useChangeAnswer() {
  const decision = useDecideMemberRequest();

  const answer = async ({ requestId, accept, leaves }: ChangeAnswer) => {
    await decision.mutateAsync({ requestId, accept });
    // The start would take somebody without a family for a newcomer, and tell them its story.
    if (accept && leaves) router.replace('/join');
  };

  return { decision, answer };
}
