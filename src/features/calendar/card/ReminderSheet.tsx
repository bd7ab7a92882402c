import type { CalendarEntry } from '@/contracts/calendar';
import { useUpdateEvent } from '@/data/records/calendar';
import { deedsCommandErrorMessage } from '@/data/records/purchases';
import { useSession } from '@/data/session/SessionProvider';
import { entryReminderMoment, reminderStartMinuteAt } from '@/time/recordForm/reminderReach';
import { ReminderPickerSheet } from '@/ui/recordForm/reminders/ReminderPickerSheet';

type Props = { entry: CalendarEntry; visible: boolean; onClose: () => void };

export function ReminderSheet({ entry, visible, onClose }: Props) {
  const { id, startsAt, timezone, allDay } = entry;
  const { member } = useSession();
  const { mutate, reset, isPending, error } = useUpdateEvent(id);
  const moment = entryReminderMoment(entry, member?.dayReminderMinute);

  const close = () => {
    reset();
    onClose();
  };

  return (
    <ReminderPickerSheet
      visible={visible}
      resetKey={id}
      current={entry.reminderOffsetsMin}
      moment={moment}
      startMinute={reminderStartMinuteAt(startsAt, timezone, allDay)}
      startsAt={startsAt !== null && moment.hasExplicitTime ? new Date(startsAt) : null}
      pending={isPending}
      error={deedsCommandErrorMessage(error)}
      onSave={(reminderOffsetsMin) => mutate({ reminderOffsetsMin }, { onSuccess: close })}
      onClose={close}
    />
  );
}
