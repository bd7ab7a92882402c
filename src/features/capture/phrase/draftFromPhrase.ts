import { matchRepeat } from '@/contracts/rules/phrase/matchRepeat';
import { type ParsedWhen, parseWhenText } from '@/contracts/rules/phrase/parseWhenText';
import { titleWithout } from '@/contracts/rules/phrase/title';
import { WEEK_QUALIFIER, wholeWords } from '@/contracts/rules/phrase/words';
import { timeOfInstant, type WallTime } from '@/time/recordForm/wallTime';
import {
  addWallDays,
  type WallDate,
  wallDateTimeToUtc,
  wallOfInstant,
  wallWeekday,
} from '@/time/wallDate';
import { spellOut, withoutLastDay } from './spellOut';

export type Moment = { now: Date; timeZone: string };

type When = { day: WallDate; time: WallTime | null };

export type DatedPhrase = When & { title: string; repeat: number[] | null };

// For a phrase in which the parser found no time.
const DAYPARTS = [
  { pattern: wholeWords('утром'), hour: 9 },
  { pattern: wholeWords('днем(?!\\s+рожден)'), hour: 13 },
  { pattern: wholeWords('вечером'), hour: 18 },
];

/**
 * «по выходным в 10 бассейн»: the coming Saturday, 10:00, both days and «Бассейн». Null when the
 * phrase names no day, time or repeat.
 */
export function draftFromPhrase(phrase: string, moment: Moment): DatedPhrase | null {
  const { now, timeZone } = moment;
  const { heard, typed } = spellOut(phrase);
  const repeat = matchRepeat(heard);
  const parsed = parseOrNull(repeat ? withoutLastDay(heard) : heard, moment);
  if (!parsed && !repeat) return null;

  const isDated = parsed && !(repeat && namesNoStart(parsed, repeat.text, heard));
  const day = wallOfInstant(isDated ? parsed.startsAt : now, { timeZone });
  const daypart = parsed?.hasTime ? null : daypartIn(heard);
  const time = parsed?.hasTime ? timeOfInstant(parsed.startsAt, timeZone) : (daypart?.time ?? null);
  const pieces = [...(parsed?.fragments ?? []), daypart?.text, repeat?.text];
  return {
    title: titleWithout(
      typed,
      pieces.filter((piece) => piece !== undefined),
      heard,
    ),
    day: repeat ? firstDayAhead({ day, time }, repeat.weekdays, moment) : day,
    time,
    repeat: repeat?.weekdays ?? null,
  };
}

/** A time that clocks skip counts as not said. */
function parseOrNull(phrase: string, moment: Moment) {
  try {
    return parseWhenText(phrase, moment);
  } catch {
    return null;
  }
}

/** The parser takes «по средам» for a day, and on a Wednesday for the next one. Today counts. */
const namesNoStart = (
  { hasDate, fragments: [day = ''] }: ParsedWhen,
  repeat: string,
  norm: string,
) => hasDate && repeat.includes(day) && !WEEK_QUALIFIER.test(norm);

function daypartIn(norm: string): { time: WallTime; text: string } | null {
  for (const { pattern, hour } of DAYPARTS) {
    const text = pattern.exec(norm)?.[0];
    if (text) return { time: { hour, minute: 0 }, text };
  }
  return null;
}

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
