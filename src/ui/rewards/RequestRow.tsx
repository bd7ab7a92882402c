import type { FamilyMember } from '@/contracts/members';
import type { PrizeRequest } from '@/contracts/rewards';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { QueueRow } from './QueueRow';

/** A child asks for a prize. */
export function RequestRow({ request, child }: { request: PrizeRequest; child?: FamilyMember }) {
  const { id: requestId, prizeTitle, price } = request;
  const { answer, error, busy } = useFamilyAnswer({ inRow: true });

  return (
    <QueueRow
      child={child}
      title={`«${prizeTitle}»`}
      sub={error ?? `${child?.displayName ?? 'Ребёнок'} просит приз`}
      hasFailed={error !== null}
      stars={price}
      isBusy={busy}
      no="Не сейчас"
      yes="Выдать"
      onAnswer={(grant) => answer({ kind: 'prize-decide', requestId, grant })}
    />
  );
}
