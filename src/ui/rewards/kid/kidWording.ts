import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import type { Instant } from '@/contracts/rules/zonedTime';
import { starsLabel } from '@/contracts/starWording';
import { awaitsCheck } from '@/data/records/taskRules';
import { dueSorter } from '@/data/records/todayProgress';
import { taskDueLabel } from '@/time/taskLabels';

export type KidTaskMeta = { text: string; repeats: boolean };

type Author = Pick<FamilyMember, 'displayName' | 'role'> | undefined;

/** «Ждёт проверки · Анна», «Повторяется», «завтра», «сегодня в 18:00»; nothing for a task without a day. */
export function kidTaskMeta(
  task: CalendarEntry,
  author: Author,
  now: Instant,
  timeZone: string,
): KidTaskMeta | null {
  if (awaitsCheck(task)) {
    const checker = author?.role === 'ADULT' ? author.displayName : 'Взрослый';
    return { text: `Ждёт проверки · ${checker}`, repeats: false };
  }
  const repeats = Boolean(task.seriesId);
  // A ticked one brings up the next: unless that names its day, nothing seems to have happened.
  const isForLater = dueSorter(now, timeZone)(task) === 'later';
  if (repeats && !isForLater) return { text: 'Повторяется', repeats };
  return task.startsAt === null ? null : { text: taskDueLabel(task, now, timeZone), repeats };
}

export function goalStatus(shortfall: number, hasAsked: boolean): string {
  if (hasAsked) return 'Просьба у взрослых — ждём ответа';
  return shortfall > 0 ? `Ещё ${starsLabel(shortfall)}` : 'Хватает!';
}
