import type { FamilyMember } from '@/contracts/members';
import type { PrizeRequest } from '@/contracts/rewards';
import { apiErrorMessage } from '@/data/api/errors';
import { QueueRow } from './QueueRow';
import { useRequestAnswer } from './useAnswers';

/** A child asks for a prize. */
export function RequestRow({ request, child }: { request: PrizeRequest; child?: FamilyMember }) {
  const { id, prizeTitle, price } = request;
  const { answer, error, isBusy } = useRequestAnswer(id);

  return (
    <QueueRow
      child={child}
      title={`«${prizeTitle}»`}
      sub={error ? apiErrorMessage(error) : `${child?.displayName ?? 'Ребёнок'} просит приз`}
      hasFailed={error !== null}
      stars={price}
      isBusy={isBusy}
      no="Не сейчас"
      yes="Выдать"
      onAnswer={answer}
    />
  );
}
