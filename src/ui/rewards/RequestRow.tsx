/*
 * Words a prize request as a `QueueRow` and sends the adult's decision; an error takes the place
 * of the usual line until `error` is null again.
 */
import type { FamilyMember } from '@/contracts/members';
import type { PrizeRequest } from '@/contracts/rewards';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { QueueRow } from './QueueRow';

/**
 * Once `isOpen` is false the row may still be visible, so its chips are disabled even when nothing
 * is being sent.
 */
type Props = { request: PrizeRequest; child?: FamilyMember; isOpen: boolean };

/** A child asks for a prize. */
export function RequestRow({ request, child, isOpen }: Props) {
  const { id: requestId, prizeTitle, price } = request;
  const { answer, error, busy } = useFamilyAnswer({ inRow: true });

  return (
    <QueueRow
      child={child}
      title={`«${prizeTitle}»`}
      sub={error ?? `${child?.displayName ?? 'Ребёнок'} просит приз`}
      hasFailed={error !== null}
      stars={price}
      isBusy={busy || !isOpen}
      no="Не сейчас"
      yes="Выдать"
      onAnswer={(grant) => answer({ kind: 'prize-decide', requestId, grant })}
    />
  );
}
