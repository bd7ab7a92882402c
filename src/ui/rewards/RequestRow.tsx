import type { FamilyMember } from '@/contracts/members';
import type { PrizeRequest } from '@/contracts/rewards';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { QueueRow } from './QueueRow';
import type { QueuePlace } from './useStandingQueue';

type Props = { request: PrizeRequest; child?: FamilyMember; place: QueuePlace };

/** A child asks for a prize. */
export function RequestRow({ request, child, place }: Props) {
  const { id: requestId, prizeTitle, price } = request;
  const { answer, error, busy } = useFamilyAnswer({ inRow: true });

  return (
    <QueueRow
      child={child}
      title={`«${prizeTitle}»`}
      sub={error ?? `${child?.displayName ?? 'Ребёнок'} просит приз`}
      hasFailed={error !== null}
      stars={price}
      place={place}
      isBusy={busy}
      no="Не сейчас"
      yes="Выдать"
      onAnswer={(grant) => answer({ kind: 'prize-decide', requestId, grant })}
    />
  );
}
