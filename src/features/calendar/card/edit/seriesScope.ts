import type { CalendarEntry, EventPatch } from '@/contracts/calendar';
import type { SeriesScope } from '@/contracts/values';
import { durationMinOf } from '@/time/eventForm';
import { timeLabel, type WallTime } from '@/time/recordForm/wallTime';
import { dayKey, type WallDate } from '@/time/wallDate';

type When = { date: WallDate | null; time: WallTime | null };

/** Only the lesson's clock time changes, and that is something the following ones can share. */
export function seriesMovableOf(
  form: When & { durationMin: number | null },
  initial: When,
  { startsAt, endsAt }: Pick<CalendarEntry, 'startsAt' | 'endsAt'>,
): boolean {
  if (!form.time || !initial.time || !form.date || !initial.date) return false;
  return (
    dayKey(form.date) === dayKey(initial.date) &&
    form.durationMin === durationMinOf(startsAt, endsAt)
  );
}

const SHARED_FIELDS = ['title', 'location', 'description', 'participantIds'];

/** The end, the reminders and who may see it are a lesson's own business. */
export const scopeAsked = (patch: EventPatch, timeAsked: boolean): boolean =>
  timeAsked || SHARED_FIELDS.some((field) => field in patch);

/** With `pickedStart` a time that is new only to the following lessons reaches them all the same. */
export function scopedPatch(
  patch: EventPatch,
  seriesScope: SeriesScope,
  pickedStart: string | null,
): EventPatch {
  if ('startsAt' in patch) return { ...patch, seriesScope };
  if (seriesScope === 'one') return patch;
  if (pickedStart === null) return { ...patch, seriesScope };
  return { ...patch, startsAt: pickedStart, allDay: false, seriesScope };
}

export function scopeQuestion(time: WallTime | null, timeAsked: boolean, movable: boolean): string {
  if (timeAsked && !movable) {
    return 'Это занятие из серии. Новая дата или длительность меняются только у него — следующие останутся как были.';
  }
  const action = timeAsked && time ? `Перенести на ${timeLabel(time)}` : 'Изменить';
  return `Это занятие из серии. ${action} только его или это и все следующие?`;
}
