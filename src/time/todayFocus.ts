import type { CalendarEntry } from '@/contracts/calendar';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { endOrHourLater } from '@/contracts/rules/clash';
import { formatTime } from '@/contracts/rules/formats';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { dayMonthLabel, isNextMidnight } from './labels';
import { eventPhase, lastsForDays } from './recordTiming';
import { addWallDays, dayKey, dayKeyOfInstant, wallOfInstant } from './wallDate';

/** The one record that the Today tab puts first. */
export type TodayFocus = {
  entry: CalendarEntry;
  mode: 'now' | 'next' | 'today' | 'tomorrow';
  /** The line above the title, in capitals. */
  eyebrow: string;
  /** 0 to 1 */
  progress: number;
};

/** A record with parsed times, which the Today model reads many times. */
export type PlannedRecord = {
  entry: CalendarEntry;
  startsAt: number;
  endsAt: number | null;
  isTask: boolean;
  isAllDay: boolean;
};

type Clock = { now: number; timeZone: string };

const LEAVE_NOW_MIN = 30;
/** The ring starts to fill this many minutes before the start. It is never quite empty. */
const NEXT_RING_MIN = 300;
const NEXT_RING_FLOOR = 0.08;

/** «ЧЕРЕЗ 45 МИН», «ЧЕРЕЗ 2 Ч», «ЧЕРЕЗ 1 Ч 30 МИН» */
export function countdownLabel(minutes: number): string {
  if (minutes < 60) return `ЧЕРЕЗ ${Math.max(minutes, 1)} МИН`;
  const rest = minutes % 60;
  return `ЧЕРЕЗ ${Math.floor(minutes / 60)} Ч${rest ? ` ${rest} МИН` : ''}`;
}

/** A task whose time has come. A task without a time isn't due before the end of the day. */
export const isDue = ({ isTask, isAllDay, startsAt }: PlannedRecord, now: number): boolean =>
  isTask && !isAllDay && startsAt <= now;

/** Tasks stay until they are done, everything else until it is over. */
export const isStillAhead = (record: PlannedRecord, now: number): boolean =>
  record.isTask || record.isAllDay || eventPhase(record, now) !== 'past';

/** Both lists are sorted by start. */
export function todayFocus(
  today: readonly PlannedRecord[],
  tomorrow: readonly PlannedRecord[],
  clock: Clock,
): TodayFocus | null {
  const running = today.filter(
    (record) => !record.isTask && !record.isAllDay && eventPhase(record, clock.now) === 'now',
  );
  // Nobody has to get ready for a chore that a child has already reported.
  const next = today.find(
    ({ entry, isAllDay, startsAt }) => !isAllDay && startsAt > clock.now && !awaitsCheck(entry),
  );
  // A long event, such as school until noon, must not hide that somebody has to leave soon.
  const isSoon = next !== undefined && minutesUntil(next, clock) <= LEAVE_NOW_MIN;
  const current = isSoon ? undefined : running.find((record) => !lastsForDays(record));
  return (
    runningFocus(current, clock) ??
    nextFocus(next, clock) ??
    runningFocus(running[0], clock) ??
    remainingFocus(today, clock) ??
    tomorrowFocus(tomorrow)
  );
}

function runningFocus(running: PlannedRecord | undefined, clock: Clock): TodayFocus | null {
  if (!running) return null;
  const { entry, startsAt, endsAt } = running;
  const progress = (clock.now - startsAt) / (endOrHourLater(startsAt, endsAt) - startsAt);
  return { entry, mode: 'now', eyebrow: runningEyebrow(endsAt, clock), progress };
}

function runningEyebrow(end: number | null, { now, timeZone }: Clock): string {
  if (end === null) return 'ИДЁТ СЕЙЧАС';
  const today = wallOfInstant(now, { timeZone });
  const endKey = dayKeyOfInstant(end, { timeZone });
  if (endKey === dayKey(today) || isNextMidnight(end, today, { timeZone })) {
    return `ИДЁТ · ДО ${formatTime(end, timeZone)}`;
  }
  if (endKey === dayKey(addWallDays(today, 1))) {
    return `ИДЁТ · ДО ЗАВТРА ${formatTime(end, timeZone)}`;
  }
  return `ИДЁТ · ДО ${dayMonthLabel(wallOfInstant(end, { timeZone })).toUpperCase()}`;
}

const minutesUntil = ({ startsAt }: PlannedRecord, { now }: Clock) =>
  Math.ceil((startsAt - now) / MS_PER_MINUTE);

function nextFocus(next: PlannedRecord | undefined, clock: Clock): TodayFocus | null {
  if (!next) return null;
  const { entry, isTask } = next;
  const minutes = minutesUntil(next, clock);
  const leaveNow = entry.location && minutes <= LEAVE_NOW_MIN ? ' · ПОРА ВЫХОДИТЬ' : '';
  return {
    entry,
    mode: 'next',
    eyebrow: `${isTask ? 'ЗАДАЧА' : 'ДАЛЬШЕ'} · ${countdownLabel(minutes)}${leaveNow}`,
    progress: Math.max(NEXT_RING_FLOOR, 1 - minutes / NEXT_RING_MIN),
  };
}

function remainingFocus(today: readonly PlannedRecord[], { now }: Clock): TodayFocus | null {
  const due = today.filter((record) => isDue(record, now));
  const overdue = due.find(({ entry }) => !awaitsCheck(entry));
  if (overdue) return { entry: overdue.entry, mode: 'today', eyebrow: 'ПРОСРОЧЕНО', progress: 0 };
  // The list below the focus leaves out what is due, so a reported chore is shown here or nowhere.
  const ahead = today.filter((record) => isStillAhead(record, now));
  const remaining = due[0] ?? ahead.find(({ entry }) => !awaitsCheck(entry)) ?? ahead[0];
  if (!remaining) return null;
  const eyebrow = remaining.isTask ? 'СЕГОДНЯ' : 'СЕГОДНЯ · ВЕСЬ ДЕНЬ';
  return { entry: remaining.entry, mode: 'today', eyebrow, progress: 0 };
}

const tomorrowFocus = ([first]: readonly PlannedRecord[]): TodayFocus | null =>
  first ? { entry: first.entry, mode: 'tomorrow', eyebrow: 'ЗАВТРА', progress: 0 } : null;
