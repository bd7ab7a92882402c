import type { CalendarEntry } from '@/contracts/calendar';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useUpdateEvent } from '@/data/records/calendar';
import { useSession } from '@/data/session/SessionProvider';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { entryReminderMoment, reminderStartMinuteAt } from '@/time/recordForm/reminderReach';
import { ReminderPickerSheet } from '@/ui/recordForm/reminders/ReminderPickerSheet';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';

type Props = { entry: CalendarEntry; visible: boolean; onClose: () => void };

export function ReminderSheet({ entry, visible, onClose }: Props) {
  const { id, startsAt, timezone, allDay } = entry;
  const { member } = useSession();
  const { mutateAsync: update } = useUpdateEvent(id);
  const { run, busy, error, clearError } = useAttempt(CHECK_CONNECTION, { visible });
  const moment = entryReminderMoment(entry, useZoneHere(), member?.dayReminderMinute);

  useOnChange(visible, clearError);

  return (
    <ReminderPickerSheet
      visible={visible}
      resetKey={id}
      current={entry.reminderOffsetsMin}
      moment={moment}
      startMinute={reminderStartMinuteAt(startsAt, timezone, allDay)}
      startsAt={startsAt !== null && moment.hasExplicitTime ? new Date(startsAt) : null}
      pending={busy}
      error={error}
      onSave={(reminderOffsetsMin) =>
        run(
          () => update({ reminderOffsetsMin }),
          () => {
            sayOnArrival('Сохранено');
            onClose();
          },
        )
      }
      onClose={onClose}
    />
  );
}
