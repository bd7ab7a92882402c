import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { QueueRow } from './QueueRow';
import type { QueuePlace } from './useStandingQueue';

type Props = { task: CalendarEntry; child?: FamilyMember; place: QueuePlace };

/** A child reports that a task is done. */
export function CheckRow({ task, child, place }: Props) {
  const { id, title, rewardStars } = task;
  const { answer, error, busy } = useFamilyAnswer({ inRow: true });

  return (
    <QueueRow
      child={child}
      title={title}
      sub={error ?? (child ? `${child.displayName} · готово, ждёт тебя` : 'Готово — ждёт проверки')}
      hasFailed={error !== null}
      stars={rewardStars}
      place={place}
      isBusy={busy}
      no="Вернуть"
      yes="Засчитать"
      spokenYes={`Засчитать: ${starsLabel(rewardStars ?? 0, 'accusative')}`}
      onAnswer={(done) => answer({ kind: 'task-check', id, done })}
    />
  );
}
