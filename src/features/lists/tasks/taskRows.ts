/*
 * Turns the list of tasks into the flat rows of a section, and gives each task its caption.
 * groupTasks sorts by state and day, and taskRows lays the groups out with headers, counters and a
 * foldable completed part. Rows come from `tasks`, which may lag behind, but counts and deletions
 * come from `latest`, so the numbers are right while the rows hold still.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import type { Instant } from '@/contracts/rules/zonedTime';
import { AWAITS_CHECK } from '@/contracts/starWording';
import { dueSorter, todayProgress } from '@/data/records/todayProgress';
import { nearDay } from '@/time/nearDay';
import { recordDay } from '@/time/recordTiming';
import { taskDoneLabel, taskDueLabel, taskDueTime } from '@/time/taskLabels';
import { sortedByStart, wallOfInstant } from '@/time/wallDate';
import { openInPlace } from '../openInPlace';

export type TaskGroup = 'overdue' | 'today' | 'later' | 'noDue' | 'completed';

export function groupTasks(tasks: readonly CalendarEntry[], now: Instant, timeZone: string) {
  const dueOf = dueSorter(now, timeZone);
  const groups: Record<TaskGroup, CalendarEntry[]> = {
    overdue: [],
    today: [],
    later: [],
    noDue: [],
    completed: [],
  };
  for (const task of tasks) {
    // Completion is looked at first, so a finished task never shows as overdue.
    groups[task.completedAt ? 'completed' : dueOf(task)].push(task);
  }
  // Tasks without a day have no start to sort by, and completed ones keep the order in which they
  // came.
  for (const group of ['overdue', 'today', 'later'] as const) {
    groups[group] = sortedByStart(groups[group]);
  }
  return groups;
}

export type TasksRow = { key: string; card?: TaskGroup } & (
  | { kind: 'header'; label: string; counter?: string; isDanger: boolean }
  | { kind: 'task'; card: TaskGroup; task: CalendarEntry }
  | { kind: 'allDone' }
  | { kind: 'completed'; count: number }
  | { kind: 'error'; message: string }
);

/**
 * The order on the screen. Completed tasks are missing because they have a row of their own that
 * folds.
 */
const OPEN_GROUPS = [
  ['overdue', 'ПРОСРОЧЕНО'],
  ['today', 'СЕГОДНЯ'],
  ['later', 'СКОРО'],
  ['noDue', 'КОГДА-НИБУДЬ'],
] as const;

type View = {
  /** For the counts, and what is deleted. `tasks` are older while somebody is ticking. */
  latest: readonly CalendarEntry[];
  /** Further back than `tasks` while somebody is reading further down. */
  placed: readonly CalendarEntry[];
  now: Instant;
  timeZone: string;
  showsCompleted: boolean;
  error: string | null;
};

const isDone = ({ completedAt }: CalendarEntry) => completedAt !== null;

/** All rows of the section, from top to bottom. */
export function taskRows(
  tasks: readonly CalendarEntry[],
  { latest, placed, now, timeZone, showsCompleted, error }: View,
): TasksRow[] {
  // Without tasks there isn't even the header for today, which otherwise always shows.
  if (tasks.length === 0) return [];
  const stillThere = new Set(latest.map(({ id }) => id));
  // Deleted tasks leave at once, even while the other rows are held in place.
  const present = tasks.filter(({ id }) => stillThere.has(id));
  const open = openInPlace(placed, present, isDone);
  const groups = groupTasks([...open, ...present.filter(isDone)], now, timeZone);
  const { total, done } = todayProgress(latest, now, timeZone);
  const doneByNow = latest.filter(isDone).length;
  // Either number can be ahead. A task just ticked is done in `latest` but still in its open
  // group, so 1 and 0 give 1. One just reopened may still be listed as completed, and the count
  // must not fall below the rows shown.
  const completed = Math.max(doneByNow, groups.completed.length);
  const rows: TasksRow[] = [];
  // In another group, a task gets another key: it fades out here and in there, instead of moving.
  const list = (card: TaskGroup) => {
    for (const task of groups[card])
      rows.push({ kind: 'task', key: `${card}:${task.id}`, card, task });
  };

  for (const [group, label] of OPEN_GROUPS) {
    const isEmpty = groups[group].length === 0;
    // Today stays even when empty, with the `allDone` row below its header. If nothing was due
    // today, the header has no counter, so «0 из 0» can't appear.
    if (isEmpty && group !== 'today') continue;
    const counter = group === 'today' && total > 0 ? `${done} из ${total}` : undefined;
    rows.push({ kind: 'header', key: group, label, counter, isDanger: group === 'overdue' });
    if (isEmpty) rows.push({ kind: 'allDone', key: 'allDone' });
    list(group);
  }
  if (completed > 0) {
    rows.push({ kind: 'completed', key: 'completed', count: completed });
    // The count is shown while folded, too; only the tasks themselves wait for `showsCompleted`.
    if (showsCompleted) list('completed');
  }
  if (error) rows.push({ kind: 'error', key: 'error', message: error });
  return rows;
}

export const REPORTED = `Сделано — ${AWAITS_CHECK}`;

/** The line under a task's title. «Сегодня» alone would only repeat the name of its group. */
export function taskCaption(task: CalendarEntry, now: Instant, timeZone: string): string {
  // The order decides: a completed task shows when it was done, and one that awaits its check says
  // so in place of its day, even if that day has passed.
  if (task.completedAt) return taskDoneLabel(task, now, timeZone);
  if (awaitsCheck(task)) return REPORTED;
  const day = recordDay(task, timeZone);
  const isToday = day && nearDay(day, wallOfInstant(now, { timeZone })) === 'today';
  // A whole-day task of today gets an empty line, but one at 15:00Z still reads «сегодня в 18:00»
  // in Moscow.
  return isToday && !taskDueTime(task, timeZone) ? '' : taskDueLabel(task, now, timeZone);
}
