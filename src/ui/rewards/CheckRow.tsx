/*
 * Shows a task that waits for approval as a `QueueRow` and sends the parent's yes or no as a
 * `task-check` answer. A failed answer is reported in the row itself, where the error takes the
 * place of the subtitle.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { missedDay } from '@/contracts/rules/missedDay';
import { starsLabel } from '@/contracts/starWording';
import { useMinute } from '@/time/useNow';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { QueueRow } from './QueueRow';

type Props = { task: CalendarEntry; child?: FamilyMember; isOpen: boolean };

/** A child reports that a task is done. */
export function CheckRow({ task, child, isOpen }: Props) {
  const { id, title, rewardStars } = task;
  const { answer, error, busy } = useFamilyAnswer({ inRow: true });
  const day = missedDay(task, useMinute());
  // Stays empty without a missed day, and brings its own leading space, so both subtitles read
  // well either way.
  const which = day ? ` за ${day}` : '';

  // A row that isn't open is passed on as busy, just like one whose answer is under way.
  return (
    <QueueRow
      child={child}
      title={title}
      sub={
        error ??
        (child
          ? `${child.displayName} · готово${which}, ждёт тебя`
          : `Готово${which} — ждёт проверки`)
      }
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
