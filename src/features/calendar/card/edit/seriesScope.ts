import type { CalendarEntry, EventPatch } from '@/contracts/calendar';
import type { SeriesScope } from '@/contracts/values';
import { durationMinOf } from '@/time/eventForm';
import { timeLabel, type WallTime } from '@/time/recordForm/wallTime';
import { dayKey, type WallDate } from '@/time/wallDate';

type When = { date: WallDate | null; time: WallTime | null };

/** Whether only the lesson's time of day has changed, which the following lessons can share. */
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

/** Whether the change could be for the whole series. Duration, reminders and visibility can't. */
export const scopeAsked = (patch: EventPatch, timeAsked: boolean): boolean =>
  timeAsked || SHARED_FIELDS.some((field) => field in patch);

/** `pickedStart`: the lesson already has this time, but the following ones should get it, too. */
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
