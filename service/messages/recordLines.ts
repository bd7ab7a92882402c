import type { AssistantBlock, AssistantLine } from '@/contracts/chat/messages';
import { formatDayLabel, formatNewDay, formatTime } from '@/contracts/rules/formats';
import { AWAITS_CHECK } from '@/contracts/starWording';
import { standsIn } from '@/time/recordTiming';
import type { EventRow, MemberRow } from '../store/rows';

// Records as lines of the assistant's messages.

/**
 * For a child, a reported task is done. For an adult it stays open until somebody has checked it.
 */
export const tickOf = (
  { completedAt, checkRequestedAt, location }: EventRow,
  reader: MemberRow,
) => ({
  done: Boolean(completedAt ?? (reader.profile.role === 'CHILD' && checkRequestedAt)),
  meta: checkRequestedAt ? AWAITS_CHECK : location,
});

export const lineOf = (row: EventRow, reader: MemberRow, time: string | null): AssistantLine => ({
  time,
  text: row.title,
  eventId: row.id,
  checkable: row.recordType === 'TASK' && row.status === 'CONFIRMED',
  ...tickOf(row, reader),
});

/** «18:00», for messages that already name the day. */
export const clockOf = ({ startsAt, allDay }: EventRow, zone: string) =>
  startsAt && !allDay ? formatTime(startsAt, zone) : null;

/** «вт, 4 мар. 18:00». `now` is given for a new record, whose day may need its year. */
export function dayAndClockOf(row: EventRow, zone: string, now?: Date) {
  const { startsAt } = standsIn(row, zone);
  if (startsAt === null) return null;
  const day = now ? formatNewDay(startsAt, zone, now) : formatDayLabel(startsAt, zone);
  return [day, clockOf(row, zone) ?? []].flat().join(' ');
}

/** No section if there are no lines. */
export const sectionOf = (title: string | null, lines: AssistantLine[]): AssistantBlock[] =>
  lines.length > 0 ? [{ type: 'section', title, lines: lines.slice(0, 20) }] : [];
