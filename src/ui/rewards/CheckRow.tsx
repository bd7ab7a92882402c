import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import { QueueRow } from './QueueRow';
import { useCheckAnswer } from './useAnswers';

/** A child says it is done. */
export function CheckRow({ task, child }: { task: CalendarEntry; child?: FamilyMember }) {
  const { title, rewardStars } = task;
  const { answer, isBusy } = useCheckAnswer(task);

  return (
    <QueueRow
      child={child}
      title={title}
      sub={child ? `${child.displayName} · готово, ждёт тебя` : 'Готово — ждёт проверки'}
      stars={rewardStars}
      isBusy={isBusy}
      no="Вернуть"
      yes="Засчитать"
      spokenYes={`Засчитать: ${starsLabel(rewardStars ?? 0)}`}
      onAnswer={answer}
    />
  );
}
