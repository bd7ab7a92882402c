import { router } from 'expo-router';
import { useRef } from 'react';
import type { ChildJoinDecision } from '@/contracts/childJoin';
import { apiErrorMessage, CHECK_CONNECTION, isTooLate } from '@/data/api/errors';
import { useDecideChildJoin, useDecideMemberRequest } from '@/data/family/requests';
import { useDecidePrize } from '@/data/records/rewards';
import { useSetTaskDone } from '@/data/records/tasks';
import { showActionToast } from '@/data/stores/actionToast';
import { haptics } from '@/ui/primitives/haptics';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { useGoOn } from './useGoOn';

/** An adult's yes or no to something that a family member is waiting for. */
export type FamilyAnswer =
  | { kind: 'task-check'; id: string; done: boolean }
  | { kind: 'prize-decide'; requestId: string; grant: boolean }
  | ({ kind: 'child-join'; requestId: string; name: string } & ChildJoinDecision)
  /** `leaves`: accepting removes the current member from the family. */
  | { kind: 'member-change'; requestId: string; accept: boolean; leaves: boolean };

/** A decided question stays visible until the refetch: a second answer is ignored. */
const isForGood = ({ kind }: FamilyAnswer) => kind !== 'task-check';

const isAboutStars = ({ kind }: FamilyAnswer) => kind === 'task-check' || kind === 'prize-decide';

/**
 * Sends the answers and reports the result, wherever the questions are asked. `inRow`: the question
 * has a row of its own, which shows `error` and is `busy` until it disappears.
 */
export function useFamilyAnswer({ inRow = false } = {}) {
  const { mutateAsync: setDone } = useSetTaskDone();
  const { mutateAsync: decidePrize } = useDecidePrize();
  const { mutateAsync: decideJoin } = useDecideChildJoin();
  const { mutateAsync: decideChange } = useDecideMemberRequest();
  const { run, busy, error } = useAttempt(CHECK_CONNECTION, {
    many: !inRow,
    visible: inRow,
    leaves: inRow,
    onFailure(failure) {
      haptics.warning();
      // The row disappears as after a successful answer, and would take the error along.
      if (isTooLate(failure)) showActionToast({ text: apiErrorMessage(failure) });
    },
  });
  const beginAnswer = useGoOn(inRow);
  // The subjects of the answers given: two taps can come before the first re-render.
  const given = useRef(new Set<string>());

  const send = (answer: FamilyAnswer): Promise<unknown> => {
    switch (answer.kind) {
      case 'task-check':
        return setDone({ eventId: answer.id, done: answer.done, isAnswer: true });
      case 'prize-decide':
        return decidePrize({ requestId: answer.requestId, grant: answer.grant });
      case 'child-join': {
        const { requestId, approve, asKnown, grownUp } = answer;
        return decideJoin({ requestId, approve, asKnown, grownUp });
      }
      case 'member-change':
        return decideChange(answer);
    }
  };

  return {
    busy,
    error,
    /** Resolves to whether the answer has counted. */
    answer: async (answer: FamilyAnswer) => {
      const subject = answer.kind === 'task-check' ? answer.id : answer.requestId;
      if (given.current.has(subject)) return false;
      given.current.add(subject);
      const settle = beginAnswer(isAboutStars(answer) ? 'rewards' : 'page');
      let isDecided = true;
      const hasCounted = await run(async () => {
        const outcome = await send(answer).catch((failure) => {
          isDecided = isTooLate(failure);
          throw failure;
        });
        // Without an outcome, another phone has deleted the task: there is nothing to confirm.
        if (answer.kind !== 'task-check' || outcome) confirm(answer);
      });
      settle(isDecided);
      if (!hasCounted || !isForGood(answer)) given.current.delete(subject);
      return hasCounted;
    },
  };
}

/** For screen readers: sighted users see the question disappear. */
const DECLINED = 'Просьба отклонена';

function confirm(answer: FamilyAnswer) {
  switch (answer.kind) {
    case 'task-check':
      haptics.success();
      return showActionToast({ text: answer.done ? 'Засчитано' : 'Вернули на доделку' });
    case 'prize-decide':
      if (answer.grant) haptics.success();
      return sayOnArrival(answer.grant ? 'Приз выдан' : DECLINED);
    case 'child-join':
      if (!answer.approve) return sayOnArrival(DECLINED);
      haptics.success();
      return showActionToast({ text: `${answer.name} теперь в семье` });
    case 'member-change':
      // The start screen would take a member without a family for a newcomer and play the story.
      if (answer.accept && answer.leaves) return router.replace('/join');
      return sayOnArrival(answer.accept ? 'Теперь ты в семье ребёнок' : DECLINED);
  }
}
