import { truncateUnits } from '@/contracts/chat/truncate';
import { MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import { twoDigits } from '@/contracts/rules/formats';
import { needsYear } from '@/contracts/rules/needsYear';
import { timeLabel } from '@/time/recordForm/wallTime';
import { addWallDays, type WallDate, wallDateTimeToUtc } from '@/time/wallDate';
import type { When } from '@/ui/recordForm/when/WhenSheet';
import { noteParts } from '../noteWording';

export type DueChoice = 'none' | 'today' | 'tomorrow' | 'custom';

/** If the first line is too long for a title, the whole note becomes the description. */
export function taskDraftFromNote(text: string) {
  const { title, preview } = noteParts({ text });
  if (title.length <= MAX_EVENT_FIELD_LENGTH) return { title, description: preview || null };
  const start = truncateUnits(title, MAX_EVENT_FIELD_LENGTH - 1).trimEnd();
  return { title: `${start}…`, description: text.trim() };
}

/**
 * The task's texts. A typed title replaces the note's first line, unless that line has changed
 * since the sheet was opened: then the whole note becomes the description.
 */
export function taskWords(text: string, firstLine: string, typedTitle: string | null) {
  const draft = taskDraftFromNote(text);
  if (typedTitle === null) return draft;
  return {
    title: typedTitle.trim(),
    description: draft.title === firstLine ? draft.description : text.trim(),
  };
}

/** For whole days, the service expects the member's time zone. */
export function noteTaskDueStartsAt(
  due: DueChoice,
  custom: When,
  today: WallDate,
  { timeZone, memberZone }: { timeZone: string; memberZone: string },
) {
  const day = { none: null, today, tomorrow: addWallDays(today, 1), custom: custom.date }[due];
  const time = due === 'custom' ? custom.time : null;
  return (day && wallDateTimeToUtc(day, time, time ? timeZone : memberZone)?.toISOString()) ?? null;
}

export const noteTaskDueAllDay = (due: DueChoice, custom: When) => due !== 'custom' || !custom.time;

/** «Другая дата», «7.03», «7.03, 15:30» */
export function customDueLabel(due: DueChoice, { date, time }: When, today: WallDate) {
  if (due !== 'custom' || !date) return 'Другая дата';
  const day = numericDay(date, today);
  return time ? `${day}, ${timeLabel(time)}` : day;
}

/** «7.03», «7.03.2027» */
export function numericDay(date: WallDate, today: WallDate) {
  const day = `${date.day}.${twoDigits(date.month)}`;
  return needsYear(date, today) ? `${day}.${date.year}` : day;
}
