import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { QueueRow } from './QueueRow';

type Props = { task: CalendarEntry; child?: FamilyMember; isOpen: boolean };

/** A child reports that a task is done. */
export function CheckRow({ task, child, isOpen }: Props) {
  const { id, title, rewardStars } = task;
  const { answer, error, busy } = useFamilyAnswer({ inRow: true });

  return (
    <QueueRow
      child={child}
      title={title}
      sub={error ?? (child ? `${child.displayName} · готово, ждёт тебя` : 'Готово — ждёт проверки')}
      hasFailed={error !== null}
      stars={rewardStars}
      isBusy={busy || !isOpen}
      no="Вернуть"
      yes="Засчитать"
      spokenYes={`Засчитать: ${starsLabel(rewardStars ?? 0, 'accusative')}`}
      onAnswer={(done) => answer({ kind: 'task-check', id, done })}
    />
  );
}
