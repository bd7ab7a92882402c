import { StyleSheet } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { tickAsksForCheck, tickLockedFor } from '@/data/records/taskRules';
import { useSetTaskDone } from '@/data/records/tasks';
import { useSession } from '@/data/session/SessionProvider';
import { CheckBox } from '@/ui/tasks/CheckBox';
import { Tick } from '@/ui/tasks/Tick';

type Props = { entry: CalendarEntry; now: Date; timeZone: string };

export function TaskCheck({ entry, now, timeZone }: Props) {
  const { member } = useSession();
  const { mutate, isPending, variables } = useSetTaskDone();
  const isLocked = entry.status !== 'CONFIRMED' || tickLockedFor(member, entry, now, timeZone);
  // Optimistic update: the box changes at once, and back again if the service refuses.
  const isAhead = isPending && !tickAsksForCheck(entry, member?.role);
  const done = isAhead ? variables.done : entry.completedAt !== null;

  return (
    <Tick
      label={done ? RECORD_LABELS.reopen : RECORD_LABELS.complete}
      checked={done}
      disabled={isPending || isLocked}
      onToggle={() => mutate({ eventId: entry.id, done: !done })}
      style={[styles.target, isLocked && styles.locked]}
    >
      <CheckBox done={done} size={34} />
    </Tick>
  );
}

const styles = StyleSheet.create({
  /** Wide enough for a thumb, while the box keeps to the card's edge and the title's first line. */
  target: { padding: 7, margin: -7, marginTop: -6 },
  locked: { opacity: 0.5 },
});
