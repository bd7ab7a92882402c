import { MONTH } from '@/contracts/rules/phrase/dayWords';
import { matchRepeat } from '@/contracts/rules/phrase/matchRepeat';
import { parseWhenText } from '@/contracts/rules/phrase/parseWhenText';
import { parseWhenPeriod } from '@/contracts/rules/phrase/period';
import { titleWithout } from '@/contracts/rules/phrase/title';
import { DAY_MARK, markDay, normalizePhrase } from '@/contracts/rules/phrase/words';
import { timeOfInstant, type WallTime } from '@/time/recordForm/wallTime';
import {
  addWallDays,
  type WallDate,
  wallDateTimeToUtc,
  wallOfInstant,
  wallWeekday,
} from '@/time/wallDate';

export type Moment = { now: Date; timeZone: string };

type When = { day: WallDate; time: WallTime | null };

export type DatedPhrase = When & { title: string; repeat: number[] | null };

/** «до 31 мая», «до пятницы», but not «до 9:00» or «до полудня». */
const LAST_DAY = new RegExp(
  `(?<![а-я])до\\s+(?!\\d{1,2}:|пол)\\S+(?:\\s+(?:${MONTH}|числа))?`,
  'g',
);

/**
 * «по выходным в 10 бассейн»: the coming Saturday, 10:00, both days and «Бассейн». Null when the
 * phrase names no day, time or repeat.
 */
export function draftFromPhrase(phrase: string, moment: Moment): DatedPhrase | null {
  const { now, timeZone } = moment;
  // A pasted table's long runs of blanks would stall the parser.
  const typed = phrase.replace(/\s+/g, ' ');
  const norm = normalizePhrase(typed);
  const repeat = matchRepeat(norm);
  const heard = repeat ? markDay(withoutLastDay(norm), repeat.text) : norm;
  const parsed = parseOrNull(heard, moment);
  if (!parsed && !repeat) return null;

  const pieces = parsed?.fragments ?? [];
  const time = parsed?.hasTime ? timeOfInstant(parsed.startsAt, timeZone) : null;
  const from = parsed?.hasDate || !repeat ? parsed?.startsAt : parseWhenPeriod(heard, moment)?.from;
  const day = wallOfInstant(from ?? now, { timeZone });
  if (!repeat) return { title: titleWithout(typed, pieces, heard), day, time, repeat };
  return {
    title: titleWithout(typed, [...pieces, DAY_MARK.repeat(repeat.text.length)], heard),
    day: firstDayAhead({ day, time }, repeat.weekdays, moment),
    time,
    repeat: repeat.weekdays,
  };
}

/** A day that no date can hold counts as not said. */
function parseOrNull(phrase: string, moment: Moment) {
  try {
    return parseWhenText(phrase, moment);
  } catch {
    return null;
  }
}

/** The day until which something repeats must not be taken for the day on which it begins. */
const withoutLastDay = (norm: string): string =>
  norm.replace(LAST_DAY, (words) => '_'.repeat(words.length));

/** Where a series begins: on one of its weekdays, and not at an hour that has passed. */
function firstDayAhead({ day, time }: When, weekdays: number[], { now, timeZone }: Moment) {
  const start = time && wallDateTimeToUtc(day, time, timeZone);
  const isAhead = !time || (start !== null && start > now);
  for (let days = isAhead ? 0 : 1; days <= 7; days++) {
    const candidate = addWallDays(day, days);
    if (weekdays.includes(wallWeekday(candidate))) return candidate;
  }
  return day;
}
