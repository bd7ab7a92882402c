import type { EventRepeat } from '@/contracts/calendar';
import { capitalize } from '@/contracts/rules/capitalize';
import { WEEKDAYS_SHORT } from '@/contracts/rules/formats';
import { joinAnd } from '@/contracts/rules/joinAnd';
import { cadencePhrase, normalizeWeekdays } from '@/contracts/rules/repeats';
import { mondayFirst } from '@/contracts/rules/zonedTime';
import { dayMonthShort } from '@/time/labels';
import { wallFromDayKey } from '@/time/wallDate';

/** By their sorted numbers; 0 is Sunday. */
const NAMED_DAYS: Record<string, string> = {
  '0123456': 'каждый день',
  '12345': 'по будням',
  '06': 'по выходным',
  '0': 'по воскресеньям',
  '1': 'по понедельникам',
  '2': 'по вторникам',
  '3': 'по средам',
  '4': 'по четвергам',
  '5': 'по пятницам',
  '6': 'по субботам',
};

/** «по будням», «по средам», «по пн, ср и вс» */
export function repeatDaysLabel(weekdays: readonly number[]): string {
  const days = normalizeWeekdays(weekdays);
  const named = NAMED_DAYS[days.join('')];
  if (named) return named;
  const fromMonday = days.sort((a, b) => mondayFirst(a) - mondayFirst(b));
  return `по ${joinAnd(fromMonday.map((day) => WEEKDAYS_SHORT[day] ?? ''))}`;
}

/** «Каждый месяц 5-го числа», «По средам · до 30 июн» */
export function repeatLabel({ weekdays, cadence, endsOn }: EventRepeat, now: Date): string {
  const days = capitalize(cadencePhrase(weekdays, cadence) ?? repeatDaysLabel(weekdays));
  if (!endsOn) return days;
  return `${days} · до ${dayMonthShort(wallFromDayKey(endsOn), now.getUTCFullYear())}`;
}
