import { isFarAhead } from '../../needsYear';
import {
  addWallDays,
  asUtc,
  dateOf,
  getZonedParts,
  type Instant,
  nextShownTime,
  toMs,
  type WallDate,
  wallWeekday,
} from '../../zonedTime';
import { DAY, MONTH } from '../day/dayWords';
import { withFirstDaySpelled } from '../day/firstDay';
import { parseWhenPeriod } from '../day/period';
import { isOtherWeekday, speaksOfSomeDay, speaksOfUnreadDay } from '../day/unreadDay';
import { HOUR } from '../hour/clockWords';
import { withoutEnding } from '../language/ending';
import { DAY_MARK, markDay, placeOf } from '../language/pieces';
import { soundsLikeTask, tidyTitle, titleWithout } from '../language/title';
import { withoutTold } from '../language/told';
import { normalizePhrase, singleSpaced, wholeWords } from '../language/words';
import { matchRepeat, type RepeatMatch } from './matchRepeat';
import { findWhen, type ParsedWhen } from './parseWhenText';
import { hasAnotherTurn, isCourse, isEveryFewWeeks, namesSeveralHours } from './severalTurns';
import { withDaysSpelled } from './spelling';

type Moment = { now: Instant; timeZone: string };

type When = { day: WallDate; time: { hour: number; minute: number } | null };

export type DatedPhrase = When & {
  title: string;
  /**
   * The title without the words about time that it keeps: «Платить за сад» for the title «Каждый
   * месяц 5 числа платить за сад».
   */
  what: string;
  /**
   * «с 18 до 22»: how long an event lasts, and its title without these words. Days stay in it:
   * «Отпуск с 1 по 14 июля».
   */
  lasting?: { title: string; durationMin: number };
  /** The weekdays on which the record repeats, 0 for Sunday. */
  repeat: number[] | null;
  /** «Хор по средам до 31 мая»: the title keeps these words, too. */
  lastDay?: WallDate;
};

/** A new line begins a clause, unless it only goes on after a short word: «собрание в\nпятницу». */
const LINE_BREAKS = /(?=\s)(?<=[а-яё]{3}|\d)[^\S\n]*\n\s*(?=\S)/gi;

/**
 * The day in «узнать, работает ли поликлиника в субботу» isn't when to do it. «Проверить, выключен ли
 * утюг в 9» and «узнать, готова ли справка, завтра» are reminders.
 */
const IS_WHEN = /\d|утр|вечер|кажд|через|(?<!\sна\s)(?:сегодня|завтра)$/;

const EVERY_WEEK = wholeWords('каждую\\s+неделю|еженедельно');

/** The last day of a series, «до 31 мая» or «последний раз в пятницу», which must not be read as its first. */
const LAST_DAY = new RegExp(
  `(?<![а-я])(?:до|последний\\s+(?:раз|день)(?:\\s+во?)?)\\s+(?:${DAY}\\s+(?:${MONTH}|числа)|\\d{1,2}\\.(?:0?[1-9]|1[0-2])(?!\\d)|(?!пол|${HOUR}(?![а-я]))[а-я]+)`,
  'g',
);

/**
 * Like `readDatedPhrase`, but returns 'unclear' if the phrase names a day that can't be read: «врач
 * 31 апреля в 10».
 */
export function readDayOfPhrase(phrase: string, moment: Moment): DatedPhrase | 'unclear' | null {
  const said = withoutEnding(phrase);
  const read = readDayOfWords(said, moment);
  if (!read || read === 'unclear' || said === phrase) return read;
  // «Торт в пятницу 🎂»
  const ended = (title: string) => tidyTitle(title + phrase.slice(said.length));
  const { title, lasting } = read;
  return {
    ...read,
    title: ended(title),
    lasting: lasting && { ...lasting, title: ended(lasting.title) },
  };
}

function readDayOfWords(phrase: string, moment: Moment): DatedPhrase | 'unclear' | null {
  // A pasted table's long runs of blanks would stall the parser.
  const typed = withDaysSpelled(singleSpaced(phrase.replace(LINE_BREAKS, ', ')));
  const norm = withoutTold(normalizePhrase(typed), IS_WHEN);
  const repeat = matchRepeat(norm);
  if (namesSeveralHours(norm) || (repeat && isEveryFewWeeks(norm))) return 'unclear';
  if (repeat) return seriesFrom(withFirstDaySpelled(typed, moment), repeat, moment);

  const parsed = findWhen(norm, moment);
  if (!parsed) return speaksOfSomeDay(norm) ? 'unclear' : null;
  const when = whenOf(parsed, moment);
  const marked = [...parsed.fragments, ...parsed.spans].reduce(markDay, norm);
  if (
    isCourse(norm) ||
    speaksOfUnreadDay(marked, parsed) ||
    (parsed.hasDate && isOtherWeekday(marked, wallWeekday(when.day)))
  ) {
    return 'unclear';
  }
  return datedFrom(typed, norm, parsed, when);
}

/** The phrase without what was read in it: «завтра в 10 врач» → «Врач». */
function datedFrom(
  typed: string,
  norm: string,
  parsed: ParsedWhen,
  when: When,
): DatedPhrase | null {
  const weekly = parsed.hasDate ? EVERY_WEEK.exec(norm)?.[0] : undefined;
  const pieces = weekly ? [...parsed.fragments, weekly] : parsed.fragments;
  const what = titleWithout(typed, [...pieces, ...parsed.spans], norm);
  // «Сдать до 30 марта» is due on that day, so the words are cut out. «Выставка до 30 марта» isn't
  // only on that day, so they stay in the title.
  const cut = soundsLikeTask(what) ? pieces : pieces.filter((piece) => !isLastDay(piece, norm));
  const isAll = cut.length === pieces.length && parsed.spans.length === 0;
  // In «Лёва в школе до 13:30» the time is the end, not the start.
  const isTimeLast =
    !isAll &&
    parsed.hasTime &&
    !parsed.spans.length &&
    !cut.includes(parsed.fragments.at(-1) ?? '');
  if (isTimeLast && !parsed.hasDate) return null;
  // Days alone are no title.
  const weekdays = what ? parsed.weekdays : undefined;
  return {
    day: when.day,
    time: isTimeLast ? null : when.time,
    title: isAll && !weekdays ? what : titleWithout(typed, cut, norm, weekdays),
    what,
    lasting: lastingOf({ ...parsed, weekdays }, typed, cut, norm),
    repeat: weekly ? [wallWeekday(when.day)] : null,
  };
}

function lastingOf(
  { durationMin, hasTime, spans, weekdays }: ParsedWhen,
  typed: string,
  pieces: string[],
  norm: string,
): DatedPhrase['lasting'] {
  if (!durationMin) return undefined;
  return {
    durationMin,
    title: titleWithout(typed, [...pieces, ...(hasTime ? spans.slice(-1) : [])], norm, weekdays),
  };
}

/**
 * «завтра в 10 врач»: tomorrow, 10:00 and «Врач». «По выходным в 10 бассейн»: the coming Saturday,
 * 10:00, both days and «Бассейн». Null when the phrase names no day, time or repeat.
 */
export function readDatedPhrase(phrase: string, moment: Moment): DatedPhrase | null {
  const read = readDayOfPhrase(phrase, moment);
  return read === 'unclear' ? null : read;
}

const isLastDay = (piece: string, norm: string): boolean =>
  norm.includes('до ') &&
  (piece.startsWith('до ') || /(?<![а-я])до $/.test(norm.slice(0, placeOf(piece, norm))));

function seriesFrom(typed: string, repeat: RepeatMatch, moment: Moment): DatedPhrase | 'unclear' {
  const { text, said, weekdays } = repeat;
  const norm = normalizePhrase(typed);
  const heard = markDay(norm.replace(LAST_DAY, hidden), text);
  const parsed = findWhen(heard, moment);
  const { fragments = [], spans = [] } = parsed ?? {};
  if (hasAnotherTurn(heard, [...fragments, ...spans])) return 'unclear';
  const time = parsed?.hasTime ? whenOf(parsed, moment).time : null;
  const from = parsed?.hasDate ? parsed.startsAt : parseWhenPeriod(heard, moment)?.from;
  const today = dateOf(getZonedParts(moment.now, moment.timeZone));
  const first = from ? dateOf(getZonedParts(from, moment.timeZone)) : today;
  // «С 1 сентября», typed on the 2nd: the lessons go on.
  const hasBegun =
    asUtc(first) < asUtc(today) || (parsed?.isNext === true && isFarAhead(first, today));
  const pieces = [...fragments, text ? DAY_MARK.repeat(text.length) : said];
  const title = titleWithout(typed, pieces, heard);
  return {
    title,
    what: spans.length > 0 ? titleWithout(typed, [...pieces, ...spans], heard) : title,
    day: firstDayAhead({ day: hasBegun ? today : first, time }, weekdays, moment),
    time,
    lasting: parsed ? lastingOf(parsed, typed, pieces, heard) : undefined,
    repeat: weekdays,
    // «Танцы по вторникам с 10 марта по 30 мая»
    lastDay: parsed?.lastsDays
      ? addWallDays(whenOf(parsed, moment).day, parsed.lastsDays - 1)
      : lastDayIn(norm, moment),
  };
}

function lastDayIn(norm: string, moment: Moment): WallDate | undefined {
  const at = norm.search(LAST_DAY);
  const said = norm.slice(at);
  const last = at < 0 ? null : findWhen(said, moment);
  const isMeant = last?.hasDate && last.fragments.some((piece) => isLastDay(piece, said));
  return isMeant ? whenOf(last, moment).day : undefined;
}

const hidden = (words: string): string => '_'.repeat(words.length);

function whenOf({ startsAt, hasTime }: ParsedWhen, { timeZone }: Moment): When {
  const parts = getZonedParts(startsAt, timeZone);
  const { hour, minute } = parts;
  return { day: dateOf(parts), time: hasTime ? { hour, minute } : null };
}

/** The first day of a series: one of its weekdays, and not today if the time has passed. */
function firstDayAhead({ day, time }: When, weekdays: number[], { now, timeZone }: Moment) {
  const start = time && nextShownTime({ ...day, ...time }, timeZone);
  const isAhead = !time || (start !== null && start.getTime() > toMs(now));
  for (let days = isAhead ? 0 : 1; days <= 7; days++) {
    const candidate = addWallDays(day, days);
    if (weekdays.includes(wallWeekday(candidate))) return candidate;
  }
  return day;
}
