import { router } from 'expo-router';
import type { ChildJoinDecision } from '@/contracts/childJoin';
import {
  type MemberAnswer,
  useDecideChildJoin,
  useDecideMemberRequest,
} from '@/data/family/requests';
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

/** What an adult says to another one who wants them gone, or to be a child. */
export function useChangeAnswer() {
  const decision = useDecideMemberRequest();

  const answer = async (given: MemberAnswer) => {
    await decision.mutateAsync(given);
    // The start would take somebody without a family for a newcomer, and tell them its story.
    if (given.accept && given.leaves) router.replace('/join');
  };

  return { decision, answer };
}
