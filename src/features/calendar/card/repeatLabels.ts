/*
 * Words a repeat for the card: the cadence if it has a phrase, otherwise the weekdays, then the
 * end date.
 */
import type { EventRepeat } from '@/contracts/calendar';
import { capitalize } from '@/contracts/rules/capitalize';
import { cadencePhrase, repeatDaysLabel } from '@/contracts/rules/repeats';
import { dayMonthShort } from '@/time/labels';
import { wallFromDayKey } from '@/time/wallDate';

/** «Каждый месяц 5-го числа», «По средам · до 30 июн» */
export function repeatLabel({ weekdays, cadence, endsOn }: EventRepeat, now: Date): string {
  const days = capitalize(cadencePhrase(weekdays, cadence) ?? repeatDaysLabel(weekdays));
  if (!endsOn) return days;
  // With a clock in 2026, 2026-06-30 gives «30 июн», but 2027-01-12 keeps its year.
  return `${days} · до ${dayMonthShort(wallFromDayKey(endsOn), now.getUTCFullYear())}`;
}
