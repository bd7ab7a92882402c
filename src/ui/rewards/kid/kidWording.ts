/*
 * Chooses the words a child sees beside a task or a goal. Both functions go from the most pressing
 * case to the plainest and return at the first that fits, so the order of the checks is the rule
 * itself.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import type { Instant } from '@/contracts/rules/zonedTime';
import { starsLabel } from '@/contracts/starWording';
import { taskDueLabel, turnLabel } from '@/time/taskLabels';

export type KidTaskMeta = { text: string; repeats: boolean };

type Author = Pick<FamilyMember, 'displayName' | 'role'> | undefined;

/** «Ждёт проверки · Анна», «Повторяется», «завтра», «сегодня в 18:00»; nothing for a task without a day. */
export function kidTaskMeta(
  task: CalendarEntry,
  author: Author,
  now: Instant,
  timeZone: string,
): KidTaskMeta | null {
  // Comes before the series check, or a ticked repeating task would go on saying that it repeats.
  if (awaitsCheck(task)) {
    // A child author or an unknown one gives the general word, since only an adult is named as
    // checker.
    const checker = author?.role === 'ADULT' ? author.displayName : 'Взрослый';
    return { text: `Ждёт проверки · ${checker}`, repeats: false };
  }
  if (task.seriesId) return { text: turnLabel(task, now, timeZone), repeats: true };
  // Reached only outside a series: a repeating task without a start still gets its line above.
  if (task.startsAt === null) return null;
  return { text: taskDueLabel(task, now, timeZone), repeats: false };
}

/** `held`: stars reserved for requests that wait for an answer. */
export function goalStatus(shortfall: number, hasAsked: boolean, held: number): string {
  if (hasAsked) return 'Просьба у взрослых — ждём ответа';
  if (shortfall <= 0) return 'Хватает!';
  // With 10 short and 100 held both parts are joined by the dot; with 0 held the second part is
  // `false` and is filtered out.
  return [`Ещё ${starsLabel(shortfall)}`, held > 0 && `${held} отложено`]
    .filter(Boolean)
    .join(' · ');
}
