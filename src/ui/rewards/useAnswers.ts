import type { CalendarEntry } from '@/contracts/calendar';
import { apiErrorMessage, isTooLate } from '@/data/api/errors';
import { useDecidePrize } from '@/data/records/rewards';
import { useSetTaskDone } from '@/data/records/tasks';
import { showActionToast } from '@/data/stores/actionToast';
import { tellUnsaved, tickUnsaved } from '@/data/stores/tellUnsaved';
import { haptics } from '@/ui/primitives/haptics';

/** An adult's yes or no. Tells whether there is something to celebrate. */
export type Answer = (agrees: boolean) => Promise<boolean>;

/**
 * By the time the service answers, the row may have left the queue, and a mutation's own callbacks
 * leave with it. The promise stays.
 */
const outcomeOf = (sent: Promise<unknown>, agrees: boolean, onFailure: (error: unknown) => void) =>
  sent.then(
    () => {
      if (agrees) haptics.success();
      return agrees;
    },
    (error) => {
      onFailure(error);
      return false;
    },
  );

export function useCheckAnswer({ id: eventId, title }: Pick<CalendarEntry, 'id' | 'title'>) {
  const { mutateAsync, isPending } = useSetTaskDone();

  // The row goes at the tap, which looks like a success.
  const answer: Answer = (done) =>
    outcomeOf(mutateAsync({ eventId, done }), done, (error) =>
      tellUnsaved(error, tickUnsaved(title)),
    );

  return { answer, isBusy: isPending };
}

export function useRequestAnswer(requestId: string) {
  const { mutateAsync, error, isPending, isSuccess } = useDecidePrize();

  const answer: Answer = (grant) =>
    outcomeOf(mutateAsync({ requestId, grant }), grant, (failure) => {
      if (grant) haptics.warning();
      // The row is about to go with its error, just as if the answer had counted.
      if (isTooLate(failure)) showActionToast({ text: apiErrorMessage(failure) });
    });

  // A decided request stays until the stars are counted anew, and takes no second answer.
  return { answer, error, isBusy: isPending || isSuccess };
}
