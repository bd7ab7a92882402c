import { formatTime } from '@/contracts/rules/formats';
import { durationMinOf } from '@/time/eventForm';
import type { EventRow } from '../store/rows';
import { plannedDayOf } from './series';

const lookOf = (lesson: EventRow) =>
  JSON.stringify([
    lesson.title,
    lesson.location,
    lesson.description,
    lesson.participantIds.toSorted(),
    lesson.reminderOffsetsMin,
    lesson.visibility,
    lesson.startsAt && !lesson.allDay && formatTime(lesson.startsAt, lesson.timezone),
    durationMinOf(lesson.startsAt, lesson.endsAt),
  ]);

/**
 * The latest lesson that looks like an earlier one. A special one, such as the concert at the end
 * of term, isn't a model for new lessons.
 */
export function usualLesson(lessons: readonly EventRow[]): EventRow | undefined {
  const inOrder = lessons.toSorted((a, b) => plannedDayOf(a).localeCompare(plannedDayOf(b)));
  const looks = inOrder.map(lookOf);
  return inOrder[looks.findLastIndex((look, index) => looks.indexOf(look) < index)];
}
