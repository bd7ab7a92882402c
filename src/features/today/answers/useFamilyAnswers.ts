import { useRef } from 'react';
import { apiErrorMessage } from '@/data/api/errors';
import { useDecidePrize } from '@/data/records/rewards';
import { useSetTaskDone } from '@/data/records/tasks';
import { showActionToast } from '@/data/stores/actionToast';
import { tellUnsaved, tickUnsaved } from '@/data/stores/tellUnsaved';
import { useChangeAnswer, useJoinAnswer } from '@/ui/members/requestAnswers';
import { haptics } from '@/ui/primitives/haptics';
import { useWish } from '@/ui/rewards/useWish';
import type { BubbleTarget } from '../speech/bubble';
import type { TodayData } from '../useTodayData';

/** What somebody in the family waits for. */
export type FamilyAnswer = Extract<
  BubbleTarget,
  { kind: 'task-check' | 'prize-ask' | 'prize-decide' | 'child-join' | 'member-change' }
>;

function tellRefusal(error: unknown) {
  haptics.warning();
  showActionToast({ text: apiErrorMessage(error) });
}

/** `tasks`: whose names are told when an answer fails. */
export function useFamilyAnswers(tasks: TodayData['tasks'] = []) {
  const { mutateAsync: setDone } = useSetTaskDone();
  const { wish } = useWish();
  // Until the stars are counted anew, the request stands there as if nobody had answered.
  const { mutateAsync: decidePrize } = useDecidePrize({ lastsUntilCounted: true });
  const { answer: answerJoin } = useJoinAnswer();
  const { answer: answerChange } = useChangeAnswer();
  // By what they are about: two taps can come before the first redraw.
  const underWay = useRef(new Set<string>());

  const check = (eventId: string, done: boolean) =>
    setDone({ eventId, done }).then(
      () => {
        haptics.success();
        showActionToast({ text: done ? 'Засчитано' : 'Вернули на доделку' });
      },
      (error) => {
        // The question went at the tap, which looked like a success.
        const task = tasks.find(({ id }) => id === eventId);
        tellUnsaved(error, tickUnsaved(task?.title ?? ''));
      },
    );

  const send = (answer: FamilyAnswer) => {
    switch (answer.kind) {
      case 'task-check':
        return check(answer.id, answer.done);
      case 'prize-ask':
        return wish(answer.prizeId);
      case 'prize-decide':
        return decidePrize(answer).then(() => {
          if (answer.grant) haptics.success();
        }, tellRefusal);
      case 'child-join':
        return answerJoin(answer).catch(tellRefusal);
      case 'member-change':
        return answerChange(answer).catch(tellRefusal);
    }
  };

  return async (answer: FamilyAnswer) => {
    const subject = subjectOf(answer);
    if (underWay.current.has(subject)) return;
    underWay.current.add(subject);
    await send(answer);
    underWay.current.delete(subject);
  };
}

function subjectOf(answer: FamilyAnswer) {
  if (answer.kind === 'task-check') return answer.id;
  return answer.kind === 'prize-ask' ? answer.prizeId : answer.requestId;
}
