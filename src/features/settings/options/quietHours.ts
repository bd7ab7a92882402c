import type { FamilyMember } from '@/contracts/members';
import { timeLabel, timeOfMinute } from '@/time/recordForm/wallTime';

export type QuietHours = Pick<FamilyMember, 'quietHoursStartMinute' | 'quietHoursEndMinute'>;

/** Null without quiet hours. A start that equals the end means none, too. */
export function quietWindow({ quietHoursStartMinute, quietHoursEndMinute }: QuietHours) {
  const [start, end] = [quietHoursStartMinute, quietHoursEndMinute];
  return start === null || end === null || start === end ? null : { start, end };
}

/** «09:05» */
export const clock = (minuteOfDay: number) => timeLabel(timeOfMinute(minuteOfDay));
