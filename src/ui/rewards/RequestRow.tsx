import type { FamilyMember } from '@/contracts/members';
import type { PrizeRequest } from '@/contracts/rewards';
import { apiErrorMessage } from '@/data/api/errors';
import { useDecidePrize } from '@/data/records/rewards';
import { haptics } from '@/ui/primitives/haptics';
import { QueueRow } from './QueueRow';

/** A child asks for a prize. */
export function RequestRow({ request, child }: { request: PrizeRequest; child?: FamilyMember }) {
  const { id: requestId, prizeTitle, price } = request;
  const { mutate, mutateAsync, error, isPending, isSuccess } = useDecidePrize();

  return (
    <QueueRow
      child={child}
      title={`«${prizeTitle}»`}
      sub={error ? apiErrorMessage(error) : `${child?.displayName ?? 'Ребёнок'} просит приз`}
      hasFailed={error !== null}
      stars={price}
      // A decided request stays until the stars are counted anew, and takes no second answer.
      isBusy={isPending || isSuccess}
      no={{ label: 'Не сейчас', onPress: () => mutate({ requestId, grant: false }) }}
      yes={{
        label: 'Выдать',
        send: () => mutateAsync({ requestId, grant: true }),
        onRefused: haptics.warning,
      }}
    />
  );
}
