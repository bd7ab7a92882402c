/*
 * Adapts the general time sheet to reminders: wall times go in, and the picked one comes out as a
 * reminder code. The same reach check limits the sheet and chooses the time at which it opens.
 */
import { type ReminderValue, reminderAtCode } from '@/contracts/reminders';
import { formatDayReminderTime } from '@/contracts/rules/reminderWording';
import { isReminderReachable } from '@/time/recordForm/reminderReach';
import { minuteOfDay, timeOfMinute, type WallTime } from '@/time/recordForm/wallTime';
import { TimeSheet } from '../time/TimeSheet';

const USUAL_TIMES = [8, 13, 19, 21].map((hour) => ({ hour, minute: 0 }));

const codeOf = (time: WallTime) => reminderAtCode(minuteOfDay(time));

type Props = {
  visible: boolean;
  startMinute?: number | null;
  onClose: () => void;
  onPick: (code: ReminderValue) => void;
};

/** A reminder at a fixed time, on the record's own day. */
export function ReminderTimeSheet({ visible, startMinute = null, onClose, onPick }: Props) {
  // Also used for the opening time: the first usual time that passes, else the start itself. With
  // a start at 420 and no usual time allowed, the sheet opens at 7:00.
  const allows = (time: WallTime) => isReminderReachable(codeOf(time), startMinute);
  const limit =
    startMinute === null
      ? null
      : { allows, hint: `Начало в ${formatDayReminderTime(startMinute)} — напомню не позже` };

  return (
    <TimeSheet
      visible={visible}
      title="Напомнить в"
      initial={USUAL_TIMES.find(allows) ?? timeOfMinute(startMinute ?? 0)}
      quickTimes={USUAL_TIMES}
      clearLabel={null}
      limit={limit}
      onPick={(time) => time && onPick(codeOf(time))}
      onClose={onClose}
    />
  );
}
