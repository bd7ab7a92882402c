/*
 * Reads a short phrase as a signed shift and moves an instant by it. Parsing accepts a phrase only
 * if the whole of it fits one of two patterns, and otherwise returns null. Moving goes through the
 * wall clock of the zone for days and months, then adds minutes to the resulting instant.
 */
import {
  addWallDays,
  daysInMonth,
  getZonedParts,
  type Instant,
  MS_PER_MINUTE,
  missingTimeError,
  toMs,
  type WallDate,
  zonedTimeToUtc,
} from '../../zonedTime';
import { AMOUNT, amountValue, normalizePhrase } from '../language/words';

export type TimeShift = { days: number; minutes: number; months?: number };

const NEXT_DAY_OR_WEEK = /^на следующ(?:ий|ее|ую) (день|неделю)$/;

const MOVE_BY = new RegExp(
  `^(?:на )?(?:(${AMOUNT}) ?)?` +
    '(день|дня|дней|сутки|суток|неделю|недели|недель|месяц|месяца|месяцев|' +
    'час|часа|часов|минуту|минуты|минут|полчаса|полтора часа)' +
    '(?: (позже|попозже|вперед|дальше|раньше|пораньше|назад))?$',
);

const EARLIER = ['раньше', 'пораньше', 'назад'];

/** Days and months keep the clock time, even if the clocks change in between. Minutes are exact. */
export function applyShift(instant: Instant, shift: TimeShift, zone: string): Date {
  const { days, minutes, months = 0 } = shift;
  let from = toMs(instant);
  if (days || months) {
    const { hour, minute, ...date } = getZonedParts(instant, zone);
    // Months go first: 30 January 2025 plus a month and a day is 28 February, then 1 March. Days
    // first would end on 28 February.
    const day = addWallDays(addWallMonths(date, months), days);
    from = zonedTimeToUtc({ ...day, hour, minute }, zone).getTime();
  }
  const moved = new Date(from + minutes * MS_PER_MINUTE);
  // NaN or a result beyond the range of Date ends here, before a caller can format it.
  if (Number.isNaN(moved.getTime())) throw missingTimeError();
  return moved;
}

/** 31 January plus a month is the last day of February. */
export function addWallMonths({ year, month, day }: WallDate, months: number): WallDate {
  // Months counted from year 0: January 2025 less 2 is 24298, which gives year 2024, remainder 10,
  // so November.
  const index = year * 12 + month - 1 + months;
  const moved = { year: Math.floor(index / 12), month: (((index % 12) + 12) % 12) + 1 };
  return { ...moved, day: Math.min(day, daysInMonth(moved.year, moved.month)) };
}

/** «на 2 часа позже», «на неделю назад»; «на 2 часа» is null, as it may name a clock time. */
export function parseShiftText(phrase: string): TimeShift | null {
  const text = normalizePhrase(phrase)
    .replace(/[.,!?;:]+$/, '')
    .replace(/\s+/g, ' ')
    .trim();
  const next = NEXT_DAY_OR_WEEK.exec(text);
  if (next) return { days: next[1] === 'день' ? 1 : 7, minutes: 0 };

  const [, written, unit = '', direction] = MOVE_BY.exec(text) ?? [];
  if (!unit) return null;
  const isHalfHours = unit.startsWith('пол');
  const isHours = unit.startsWith('час');
  // Half hours take no number, and a number of hours needs a direction.
  if (written && (isHalfHours || (isHours && !direction))) return null;

  const amount = written ? amountValue(written) : 1;
  if (amount <= 0) return null;
  // Without a direction the shift goes forward.
  const signed = direction && EARLIER.includes(direction) ? -amount : amount;

  if (unit === 'полтора часа') return { days: 0, minutes: signed * 90 };
  if (unit === 'полчаса') return { days: 0, minutes: signed * 30 };
  if (isHours) return { days: 0, minutes: signed * 60 };
  if (unit.startsWith('минут')) return { days: 0, minutes: signed };
  if (unit.startsWith('месяц')) return { days: 0, minutes: 0, months: signed };
  return { days: unit.startsWith('недел') ? signed * 7 : signed, minutes: 0 };
}
