import { useRef } from 'react';
import { apiErrorMessage, isTooLate } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import { haptics } from '@/ui/primitives/haptics';
import { RecordRow } from '@/ui/records/RecordRow';
import { ActionChip } from '@/ui/sheet/kit';

type Props = {
  title: string;
  titleLines?: number;
  meta: string;
  /** The chip that agrees. */
  yes: string;
  decision: { isPending: boolean; error: unknown };
  onAnswer: (agrees: boolean) => Promise<void>;
};

/** A request that takes a yes or a no. What went wrong with an answer stays until the next one. */
export function QuestionRow({ title, titleLines, meta, yes, decision, onAnswer }: Props) {
  const { isPending, error } = decision;
  // Two taps can come before the first redraw.
  const isAnswering = useRef(false);

  const answer = async (agrees: boolean) => {
    if (isAnswering.current) return;
    isAnswering.current = true;
    await onAnswer(agrees).catch((failure) => {
      haptics.warning();
      // The row is about to go with its error, just as if the answer had counted.
      if (isTooLate(failure)) showActionToast({ text: apiErrorMessage(failure) });
    });
    isAnswering.current = false;
  };

  return (
    <RecordRow
      title={title}
      titleLines={titleLines}
      meta={error ? apiErrorMessage(error) : meta}
      metaLines={3}
      metaTone={error ? 'danger' : 'quiet'}
      actions={
        <>
          <ActionChip label="Нет" makesWay disabled={isPending} onPress={() => answer(false)} />
          <ActionChip
            label={yes}
            active
            makesWay
            disabled={isPending}
            onPress={() => answer(true)}
          />
        </>
      }
    />
  );
}
