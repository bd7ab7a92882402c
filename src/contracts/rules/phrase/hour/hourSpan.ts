import { COUNTED, NUMBERED } from '../language/counted';
import { AFTER_DAY, CLAUSE_END, DAY_MARK } from '../language/pieces';
import type { TimeMatch } from '../language/words';
import { DAYPART, HOUR, hourValue, O_CLOCK } from './clockWords';
import { spokenHour } from './meantHour';

const HALF_DAY = 720;

const TIME = `${HOUR}(?:[:. -]([0-5]\\d)(?!\\d))?(?:${O_CLOCK})?`;
const OF_DAY = `(?:\\s+${DAYPART}(?![а-я]))?`;
// «с 2 по 4 урок», but not «с 14 до 16 урок вокала»
const LESSONS = '(?<=(?<!\\d)[1-8])\\s+урок(?:\\s*(?:$|,)|(?<=\\sпо\\s.*)(?!\\s+\\d))';
const END = `(?![а-я\\d]|[:.,/-]\\d|${COUNTED}|${LESSONS})`;

/** «с 10 до 12», «с 9 утра до 6 вечера», «в 7 и в 19», «между 10 и 12» */
const FROM_TO = new RegExp(
  `(?:(?<![а-я])(?:с|в|между)\\s+|${AFTER_DAY}(?=\\d))${TIME}${OF_DAY}\\s+(?:до|по|(?:и|или)(?:\\s+в)?)\\s+${TIME}${OF_DAY}${END}`,
);

const NUMBERS = '(\\d{1,2})(?:[:.](\\d{2}))?\\s?[-–—]\\s?(\\d{1,2})(?:[:.](\\d{2}))?';
/** «18:00-20:00», «завтра 12-15», «12-15 завтра», «завтра совещание 9-11», but not «дом 12-15» */
const DASHED = new RegExp(
  `(${AFTER_DAY}|(?<![а-я])[св]\\s+|(?<![\\wа-я.:/-]|${NUMBERED}))${NUMBERS}(?:${O_CLOCK})?${END}`,
);
const IS_LAST = new RegExp(`^${CLAUSE_END}`);
const BEFORE_DAY = new RegExp(`^\\s*${DAY_MARK}`);
// With these words «8-20» is a span. In «завтра врач 8-20» it may well be 8:20.
const SHIFT = /(?<![а-я])(?:смен|дежур|работ|лагер|нян)/;

/** «окулист завтра 16-20»: nobody spends four hours there. */
const VISIT = /(?<![а-я])(?:врач|прием|прививк|узи|стрижк|маникюр|[а-я]+(?:олог|иатр)|окулист)/;

const DAYPART_BEFORE = /(?<![а-я])(утром|днем|вечером)\s+$/;

/**
 * The start and length of a span of hours. «В 7 и в 19» are two separate times, so they have no
 * length.
 */
export function matchHourSpan(norm: string): TimeMatch | null {
  const span = fromTo(norm) ?? (/\d\s?[-–—]/.test(norm) ? dashed(norm) : null);
  return span && inDaypart(span, norm);
}

/** «вечером с 7 до 9» is from 19 to 21, «утром с 6 до 8» from 6 to 8. */
function inDaypart(span: TimeMatch, norm: string): TimeMatch {
  const { hour, text } = span;
  const [said, daypart] = DAYPART_BEFORE.exec(norm.slice(0, norm.indexOf(text))) ?? [];
  if (!said || text.startsWith(DAY_MARK)) return span;
  const isLate = daypart === 'вечером' || (daypart === 'днем' && hour >= 12);
  return { ...span, hour: (hour % 12) + (isLate ? 12 : 0), text: said + text };
}

function fromTo(norm: string): TimeMatch | null {
  const match = FROM_TO.exec(norm);
  if (!match) return null;
  const [text, from, minute, daypart, to, lastMinute, lateDaypart] = match;
  const hour = hourValue(from);
  if (hour > 23 || hourValue(to) > 24) return null;
  // «В командировке с 17 по 19» means days, not hours.
  const isBare = !minute && !daypart && !lateDaypart;
  if (isBare && /\sпо\s/.test(text) && !norm.includes(DAY_MARK)) return null;
  // «с 5 до 7 вечера» begins in the evening, «с 9 до 6 вечера» and «с 10 до 12 дня» in the morning.
  const isLate = hour < hourValue(to) && !(lateDaypart === 'дня' && hour > 6);
  const start = {
    hour: minute ? hour : hour && spokenHour(hour, daypart ?? (isLate ? lateDaypart : undefined)),
    minute: Number(minute ?? 0),
  };
  const areTwo = !text.startsWith('между') && /\sили?\s|\sи\s/.test(text);
  const end = { hour: hourValue(to), minute: lastMinute, daypart: lateDaypart };
  return {
    ...start,
    text,
    staysInTitle: true,
    ...(!areTwo && { durationMin: minutesTo(end, start) }),
  };
}

function dashed(norm: string): TimeMatch | null {
  const match = DASHED.exec(norm);
  if (!match) return null;
  const [text, lead = '', from, minute, to, lastMinute] = match;
  const hour = Number(from);
  const isClock = minute !== undefined && (lastMinute !== undefined || Number(to) > hour);
  const rest = norm.slice(match.index + text.length);
  const isLast = hour > 6 && norm.includes(DAY_MARK) && IS_LAST.test(rest);
  const isBesideDay =
    lead !== '' ||
    isLast ||
    BEFORE_DAY.test(rest) ||
    // «Завтра вечером 18-20», but not «вечером 2-3 гостя»
    (hour > 12 && DAYPART_BEFORE.test(norm.slice(0, match.index)));
  // «Маникюр завтра 18-20» takes two hours.
  const longest = norm.includes('маникюр') ? 2 : 1;
  const areMinutes = Number(to) % 5 === 0 && Number(to) > hour + longest && VISIT.test(norm);
  const areHoursOf = SHIFT.test(norm) || (!areMinutes && areHours(hour, Number(to), lead));
  const isSpan = isClock || (isBesideDay && areHoursOf);
  if (!isSpan || hour > 23 || Number(to) > 24 || Number(minute ?? 0) > 59) return null;
  const start = { hour: minute ? hour : hour && spokenHour(hour), minute: Number(minute ?? 0) };
  const durationMin = minutesTo({ hour: Number(to), minute: lastMinute }, start);
  return { ...start, text, staysInTitle: true, durationMin };
}

type End = { hour: number; minute?: string; daypart?: string };

/** «с 9 до 6» ends in the evening, «с 20 до 8» the next morning. */
function minutesTo(
  { hour, minute, daypart }: End,
  start: { hour: number; minute: number },
): number {
  const from = start.hour * 60 + start.minute;
  const to = (daypart ? spokenHour(hour, daypart) : hour) * 60 + Number(minute ?? 0);
  if (to > from) return to - from;
  const isEvening = !daypart && hour < 12 && to + HALF_DAY > from;
  return to + (isEvening ? HALF_DAY : 2 * HALF_DAY) - from;
}

/**
 * Whether the second number is an hour. In «завтра 9-30», «завтра 11-20» and «в 18-20» it may be
 * minutes.
 */
function areHours(from: number, to: number, lead: string): boolean {
  if (lead.startsWith('в')) return to === from + 1;
  return to > from && (lead.startsWith('с') || to < from + 5 || to % 5 !== 0);
}
