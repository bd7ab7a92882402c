import type { CalendarEntry } from '@/contracts/calendar';
import type { WallTime } from '@/time/recordForm/wallTime';
import { sampleEntry } from '@/time/sampleEntry';
import { addWallDays, type WallDate, wallDateTimeToUtc } from '@/time/wallDate';
import type { FormMembers } from '@/ui/recordForm/members';

const names = [
  'Вера',
  'Глеб',
  'Лев',
  'Ася',
  'Бабушка Константина',
  'Александра-Виктория',
  'Дедушка Всеволод',
  '🦊 Лиса',
];
const children = ['Лев', 'Ася'];

/** Eight members by name. The last one has a colour that only a newer version knows. */
export const members: FormMembers = new Map(
  names.map((name, position) => [
    name,
    {
      id: name,
      displayName: name,
      colorKey: position < 7 ? position : 99,
      role: children.includes(name) ? 'CHILD' : 'ADULT',
    },
  ]),
);

/** Лев swims tomorrow at 13:00, and the day after everybody is out until past midnight. */
export function busyDays(today: WallDate, timeZone: string): CalendarEntry[] {
  const at = (days: number, time: WallTime) =>
    wallDateTimeToUtc(addWallDays(today, days), time, timeZone)?.toISOString() ?? null;
  return [
    sampleEntry({
      startsAt: at(1, { hour: 13, minute: 0 }),
      endsAt: at(1, { hour: 14, minute: 23 }),
      participantIds: ['Лев'],
    }),
    sampleEntry({
      id: 'wedding',
      startsAt: at(2, { hour: 17, minute: 0 }),
      endsAt: at(3, { hour: 1, minute: 0 }),
      participantIds: names,
    }),
  ];
}
