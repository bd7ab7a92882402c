/*
 * Shows the reminder picker for one calendar entry and saves the choice through the entry's update
 * mutation. The zone the person is in and the member's day reminder minute decide the moment that
 * the picker counts from, and the save is planned in that same zone. `useAttempt` runs the save
 * and supplies the pending flag and the error, and the sheet closes itself only from the attempt's
 * second callback.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useUpdateEvent } from '@/data/records/calendar';
import { useSession } from '@/data/session/SessionProvider';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { entryReminderMoment, reminderStartMinuteAt } from '@/time/recordForm/reminderReach';
import { remindersHere } from '@/time/recordForm/remindersHere';
import { pickedReminders } from '@/time/recordForm/timelyReminders';
import { ReminderPickerSheet } from '@/ui/recordForm/reminders/ReminderPickerSheet';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';

type Props = { entry: CalendarEntry; visible: boolean; onClose: () => void };

export function ReminderSheet({ entry, visible, onClose }: Props) {
  const { id, startsAt } = entry;
  const { member } = useSession();
  const { mutateAsync: update } = useUpdateEvent(id);
  const { run, busy, error, clearError } = useAttempt(CHECK_CONNECTION, { visible });
  const here = useZoneHere();
  const moment = entryReminderMoment(entry, here, member?.dayReminderMinute);

  useOnChange(visible, clearError);

  return (
    <ReminderPickerSheet
      visible={visible}
      resetKey={id}
      current={remindersHere(entry, here)}
      moment={moment}
      startMinute={reminderStartMinuteAt(startsAt, here, !moment.hasExplicitTime)}
      startsAt={startsAt !== null && moment.hasExplicitTime ? new Date(startsAt) : null}
      pending={busy}
      error={error}
      onSave={(picked) => {
        // The clock is read at the press, not at render, so a sheet left open for a while is
        // planned against the time of saving.
        const planning = { now: new Date(), me: member, here };
        return run(
          () => update({ reminderOffsetsMin: pickedReminders(picked, entry, planning) }),
          () => {
            sayOnArrival('Сохранено');
            onClose();
          },
        );
      }}
      onClose={onClose}
    />
  );
}
