import type { CalendarEntry } from '@/contracts/calendar';
import { dayStartLabel } from '@/time/labels';
import { isAllDayEvent } from '@/time/recordTiming';
import type { TodayFocus } from '@/time/todayFocus';
import type { WallDate } from '@/time/wallDate';
import { entryPeople, type Members } from '@/ui/records/entryPeople';
import { spokenRecord } from '@/ui/records/spokenRecord';

/** «10:00», «вчера», «весь день». Empty for a task that only has a day. */
export function focusTime(entry: CalendarEntry, today: WallDate, timeZone: string): string {
  if (entry.startsAt === null) return '';
  if (!isAllDayEvent(entry, timeZone)) return dayStartLabel(entry.startsAt, today, { timeZone });
  return entry.recordType === 'EVENT' ? 'весь день' : '';
}

/**
 * Breaks «ДАЛЬШЕ · ЧЕРЕЗ 25 МИН · ПОРА ВЫХОДИТЬ» only between its parts, and drops the dot there.
 * `room`: how many letters fit on a line.
 */
export function eyebrowLines(eyebrow: string, room: number): string {
  const [first = '', ...rest] = eyebrow.replaceAll(' ', '\u00A0').split('\u00A0·\u00A0');
  const lines = [first];
  for (const part of rest) {
    const longer = `${lines.at(-1)}\u00A0·\u00A0${part}`;
    if (longer.length <= room) lines.splice(-1, 1, longer);
    else lines.push(part);
  }
  return lines.join('\n');
}

/** How many letters a line must hold for the title to fit on two lines. */
export function titleRoom(title: string): number {
  const words = title.split(' ');
  const length = (part: string[]) => part.join(' ').length;
  return Math.min(
    ...words.map((_, at) => Math.max(length(words.slice(0, at)), length(words.slice(at)))),
  );
}

/** The record's place, or else its participants. */
export const focusPlace = (entry: CalendarEntry, members: Members): string =>
  entry.location ||
  entryPeople(entry, members)
    .map(({ name }) => name)
    .join(', ');

/** «дальше · через 45 мин: Стоматолог, 10:00, Лесная, Лёва, повторяется» */
export const focusA11y = (
  { entry, eyebrow }: TodayFocus,
  today: WallDate,
  timeZone: string,
  members: Members,
): string =>
  `${eyebrow.toLowerCase()}: ${spokenRecord({
    title: entry.title,
    when: focusTime(entry, today, timeZone),
    details: entry.location,
    people: entryPeople(entry, members),
    stars: entry.rewardStars,
    marks: entry,
  })}`;
