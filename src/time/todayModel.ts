import type { CalendarEntry } from '@/contracts/calendar';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { type ClashSlot, findClashingIds, slotsClash } from '@/contracts/rules/clash';
import { formatTime } from '@/contracts/rules/formats';
import { type Instant, toMs } from '@/contracts/rules/zonedTime';
import { eventPhase, isActive, isAllDayEvent, lastsForDays, standsIn } from './recordTiming';
import { isDue, isStillAhead, type PlannedRecord, type TodayFocus, todayFocus } from './todayFocus';
import { bucketByDay, dayKeyOfInstant, sortedByStart } from './wallDate';

type TodayInput = {
  /** The records of today and tomorrow. */
  entries: readonly CalendarEntry[];
  now: Instant;
  timeZone: string;
  todayStart: Instant;
  tomorrowStart: Instant;
  /** All tasks of the family, to find overdue ones from earlier days. */
  tasks?: readonly CalendarEntry[];
};

/** The mascot's offer to move an event that clashes with another one. */
export type ClashBubble = {
  key: string;
  text: string;
  cta: string;
  target: { kind: 'event'; id: string; edit: true };
  tag: { label: string; tone: 'conflict' };
  secondary: {
    label: string;
    a11yLabel: string;
    target: { kind: 'dismiss'; key: string };
    compact: true;
  };
};

/** All lists are sorted by start. */
export type TodayModel = {
  focus: TodayFocus | null;
  /** The records below the focus. */
  later: CalendarEntry[];
  laterTitle: 'ДАЛЬШЕ СЕГОДНЯ' | 'ЕЩЁ ЗАВТРА';
  conflicts: Set<string>;
  overdue: Set<string>;
  /** Empty if the focus is a record of tomorrow. */
  tomorrow: CalendarEntry[];
  /** Only those with an event that can still be moved. */
  clashes: ClashBubble[];
  /** Records with a time that aren't over yet. */
  upcomingToday: CalendarEntry[];
  today: CalendarEntry[];
};

const TWO_DAYS_MS = 172_800_000;

export function buildTodayModel(input: TodayInput): TodayModel {
  const { timeZone } = input;
  const now = toMs(input.now);
  const { today, tomorrow } = plannedDays(input);
  const focus = todayFocus(today, tomorrow, { now, timeZone });
  const showsTomorrow = focus?.mode === 'tomorrow';
  const conflicts = clashingIds([...today, ...tomorrow]);
  const upcomingToday = entriesOf(
    today.filter((record) => !record.isAllDay && eventPhase(record, now) !== 'past'),
  );
  const later = showsTomorrow
    ? tomorrow
    : today.filter((record) => isStillAhead(record, now) && !isDue(record, now));
  const overdue = [
    ...overdueOfEarlierDays(input, now),
    ...entriesOf(today.filter((record) => isDue(record, now))),
  ].filter((task) => !awaitsCheck(task));

  return {
    focus,
    later: entriesOf(later).filter((entry) => entry !== focus?.entry),
    laterTitle: showsTomorrow ? 'ЕЩЁ ЗАВТРА' : 'ДАЛЬШЕ СЕГОДНЯ',
    conflicts,
    overdue: new Set(overdue.map(({ id }) => id)),
    tomorrow: showsTomorrow ? [] : entriesOf(tomorrow),
    clashes: clashesAhead({ today, tomorrow }, now, timeZone),
    upcomingToday,
    today: entriesOf(today),
  };
}

const entriesOf = (records: readonly PlannedRecord[]) => records.map(({ entry }) => entry);

function plannedDays({ entries, timeZone, todayStart, tomorrowStart }: TodayInput) {
  const zone = { timeZone };
  const range = { from: todayStart, to: toMs(tomorrowStart) + TWO_DAYS_MS };
  const planned = entries
    .filter(isActive)
    .flatMap((entry) => planRecord(entry, timeZone))
    .sort((a, b) => a.startsAt - b.startsAt);
  const days = bucketByDay(planned, zone, range);
  const recordsFrom = (start: Instant) => days.get(dayKeyOfInstant(start, zone)) ?? [];

  const today = recordsFrom(todayStart);
  const seen = new Set(today);
  // A party past midnight belongs to the day on which it starts, a holiday to each of its days.
  const tomorrow = recordsFrom(tomorrowStart).filter(
    (record) => record.isAllDay || !seen.has(record),
  );
  return { today, tomorrow };
}

function planRecord(entry: CalendarEntry, timeZone: string): PlannedRecord[] {
  const stands = standsIn(entry, timeZone);
  if (stands.startsAt === null) return [];
  const startsAt = toMs(stands.startsAt);
  const endsAt = stands.endsAt === null ? null : toMs(stands.endsAt);
  const isAllDay = isAllDayEvent(entry, timeZone);
  return [{ entry, startsAt, endsAt, isTask: entry.recordType === 'TASK', isAllDay }];
}

const clashingIds = (records: readonly PlannedRecord[]) => findClashingIds(slotsOf(records));

const slotsOf = (records: readonly PlannedRecord[]): ClashSlot[] =>
  records
    .filter((record) => !record.isTask && !record.isAllDay && !lastsForDays(record))
    .map(({ entry: { id, participantIds }, startsAt, endsAt }) => ({
      id,
      startMs: startsAt,
      endMs: endsAt,
      participantIds,
    }));

/**
 * Each clash once, with the first of its events that hasn't begun. The key stays the same when that
 * begins and the next one takes its place, so nobody is asked again after «Не сейчас».
 */
function clashesAhead(
  { today, tomorrow }: Record<'today' | 'tomorrow', readonly PlannedRecord[]>,
  now: number,
  timeZone: string,
): ClashBubble[] {
  const slots = slotsOf([...today, ...tomorrow]);
  return entriesOf(today).flatMap((entry) => {
    const index = slots.findIndex(({ id }) => id === entry.id);
    const slot = slots[index];
    if (!slot || slot.startMs <= now) return [];
    const clashes = (other: ClashSlot) => slotsClash(slot, other);
    const meetsLater = slots.slice(index + 1).some(clashes);
    const begun = slots.find((other) => other.startMs <= now && clashes(other));
    const first = meetsLater ? slot : begun;
    return first ? [clashBubble(entry, slot.startMs, { key: `clash:${first.id}`, timeZone })] : [];
  });
}

/** Tasks that are overdue for more than two days are left out. */
const overdueOfEarlierDays = ({ tasks = [], timeZone, ...input }: TodayInput, now: number) =>
  sortedByStart(
    tasks.filter((task) => {
      const { startsAt } = standsIn(task, timeZone);
      if (task.recordType !== 'TASK' || !isActive(task) || startsAt === null) return false;
      const start = toMs(startsAt);
      return start < toMs(input.todayStart) && start >= now - TWO_DAYS_MS;
    }),
  );

function clashBubble(
  { id, title }: CalendarEntry,
  startsAt: Instant,
  { key, timeZone }: { key: string; timeZone: string },
): ClashBubble {
  const later = 'Не сейчас';
  return {
    key,
    text: `В ${formatTime(startsAt, timeZone)} накладка: «${title}» — давай сдвинем?`,
    cta: 'Сдвинуть',
    target: { kind: 'event', id, edit: true },
    tag: { label: 'НАКЛАДКА', tone: 'conflict' },
    secondary: {
      label: later,
      a11yLabel: later,
      target: { kind: 'dismiss', key },
      compact: true,
    },
  };
}
