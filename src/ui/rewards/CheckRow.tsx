import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import { useSetTaskDone } from '@/data/records/tasks';
import { QueueRow } from './QueueRow';

/** A child says it is done. An answer that fails simply brings the row back. */
export function CheckRow({ task, child }: { task: CalendarEntry; child?: FamilyMember }) {
  const { id: eventId, title, rewardStars } = task;
  const { mutate, mutateAsync, isPending } = useSetTaskDone();

  return (
    <QueueRow
      child={child}
      title={title}
      sub={child ? `${child.displayName} · готово, ждёт тебя` : 'Готово — ждёт проверки'}
      stars={rewardStars}
      isBusy={isPending}
      no={{ label: 'Вернуть', onPress: () => mutate({ eventId, done: false }) }}
      yes={{
        label: 'Засчитать',
        spoken: `Засчитать: ${starsLabel(rewardStars ?? 0)}`,
        send: () => mutateAsync({ eventId, done: true }),
      }}
    />
  );
}
