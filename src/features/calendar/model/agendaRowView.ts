/*
 * Builds the short texts of an agenda row from a record and the day it is listed under.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { dayEndLabel } from '@/time/labels';
import { recordTimeOf } from '@/time/recordTiming';
import type { InZone, WallDate } from '@/time/wallDate';

/** The texts of a record under one of its days: «22:00», «до вс 02:00», «Весь день · Дача». */
export function agendaRowView(
  entry: CalendarEntry,
  isInConflict: boolean,
  zone: InZone,
  day: WallDate,
  isToday: boolean,
) {
  // For a whole-day record `time` is empty and the note carries the words; the empty time then
  // leaves `end` empty as well.
  const { time, note } = recordTimeOf(entry, day, zone, isToday);
  return {
    time,
    end: time && endOf(entry, day, zone, isToday),
    meta: isInConflict ? 'накладка' : [note, placeOf(entry)].filter(Boolean).join(' · '),
    done: entry.completedAt !== null,
  };
}

function endOf(
  { recordType, endsAt }: CalendarEntry,
  ...day: [day: WallDate, zone: InZone, isToday: boolean]
) {
  // Tasks get this word whatever their `endsAt` holds.
  if (recordType === 'TASK') return 'срок';
  return endsAt === null ? '' : dayEndLabel(endsAt, ...day);
}

function placeOf({ location, recordType, completedAt }: CalendarEntry) {
  // A record that is no task may return an empty location here; the caller filters it out, so no
  // stray separator appears.
  if (location || recordType !== 'TASK') return location;
  return completedAt === null ? 'задача' : 'задача · сделано';
}
