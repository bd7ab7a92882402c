import { isAllDayEvent } from '@/time/recordTiming';
import type { EventRow } from '../store/rows';

const FIELDS = [
  'title',
  'startsAt',
  'endsAt',
  'allDay',
  'location',
  'description',
  'participantIds',
  'reminderOffsetsMin',
  'visibility',
] as const;

/** Reminders that were left out because the start is near still count. */
const complete = ({ wishedReminders, ...lesson }: EventRow): EventRow => ({
  ...lesson,
  allDay: isAllDayEvent(lesson, lesson.timezone),
  reminderOffsetsMin: wishedReminders ?? lesson.reminderOffsetsMin,
});

/** The lesson as its series has it, without what was changed by hand in this one alone. */
export const usualOf = ({ usual, ...lesson }: EventRow): EventRow => ({
  ...complete(lesson),
  ...usual,
});

/** Notes which fields are the lesson's own. One that was changed back to the usual value isn't. */
export function withOwnFields(lesson: EventRow, usual: EventRow): EventRow {
  if (!lesson.seriesId || lesson.recordType === 'TASK') return lesson;
  const [own, shared] = [complete(lesson), complete(usual)];
  const changed = FIELDS.filter((field) => !isSame(own[field], shared[field]));
  const replaced = Object.fromEntries(changed.map((field) => [field, shared[field]]));
  return { ...lesson, usual: changed.length > 0 ? replaced : undefined };
}

const isSame = (a: unknown, b: unknown) => JSON.stringify(sorted(a)) === JSON.stringify(sorted(b));

/** The order of people and reminders doesn't matter. */
const sorted = (value: unknown) => (Array.isArray(value) ? value.toSorted() : value);
