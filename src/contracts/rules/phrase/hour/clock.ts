import { APPOINTMENT } from '../language/appointments';
import { ADDRESSED, COUNTED_AFTER_DAY, GOES_ON, NUMBERED } from '../language/counted';
import { FILLING } from '../language/filling';
import { AFTER_DAY, CLAUSE_END, DAY_MARK } from '../language/pieces';
import { firstMatch, type TimeMatch } from '../language/words';
import { HOUR, hourValue, MINUTE, minuteValue, O_CLOCK } from './clockWords';
import { hourOfActivity, meantTime, withDaypart } from './meantHour';
import { IS_PAID } from './typedHours';

/** Not «завтра отчёт за 9.10» */
const NOT_ABOUT = '(?<!(?<![а-я])(?:за|на|до|от|по|[кос])\\s\\d+)';

// `(?=\d)` comes first, because a look-behind at every letter would be slow.
const CLOCKS = [
  new RegExp(`(?<![а-я\\d])(?:в\\s+)?(\\d{1,2}):(\\d{2})(?!\\d)(?:${O_CLOCK})?`),
  // «в 18 30», «к 9.15», «завтра 9-00», «в 9 ч 15 мин», «в семь тридцать»
  new RegExp(
    `(?:(?<![а-я])(?:в|к|с|до|(?<!\\d\\s)на)\\s+|(?=\\d)(?<=(?<![а-я])(?:утром|днем|вечером|ночью)\\s)|${AFTER_DAY})${HOUR}(?:${O_CLOCK}\\s*|ч|\\s*[.-]\\s*|\\s+)` +
      `${MINUTE}(?:\\s*(?:м(?:ин(?:ут[аы]?)?)?|ч(?:асов)?)(?![а-я])\\.?|(?!${GOES_ON}))`,
  ),
  // «созвон 17.00», «электричка 18.52», but not «дом 17.15». Up to 12 after the dot is a month,
  // unless the day was named: «завтра врач 9.10». Up to 24 after a dash may be an hour.
  new RegExp(
    `(?=\\d)(?<![\\wа-я.,:/№-]|${ADDRESSED})([7-9]|1\\d|2[0-3])` +
      `(?:\\.(?!0[1-9]|1[0-2])|${NOT_ABOUT}\\.(?=(?:05|10)(?:(?<=${DAY_MARK}.*)|.*${DAY_MARK}))|` +
      `-(?=[03]0|(?:25|35|[45][05])(?:\\s+(?:на\\s+)?${DAY_MARK}|(?<=${DAY_MARK}.*)${CLAUSE_END})))([0-5]\\d)(?!${GOES_ON})`,
  ),
  // «каждый день будильник 6.50»
  new RegExp(`(?=\\d)(?<=[а-я]\\s)([4-6])\\.([1-5][05])${CLAUSE_END}(?<=${DAY_MARK}.*)`),
];

const PAID_PERSON = '(?:няне|тренеру|репетитору|учител(?:ю|ьнице)|воспитател(?:ю|ьнице))';
/** «за сад», «за танцы», but not «за Мишей», «за посылкой» */
const PAID_FOR =
  'за\\s(?![а-я]+(?:(?<!хокк|лиц)ей|ой|[еи]м|[а-я]{2}ом|[аяь]ми|ью)(?![а-я]))[а-я\\s]+';
/** «за сад завтра 1800», «няне в пт 1500», but not «позвонить няне завтра 1500» */
const IS_SUM = new RegExp(
  `^(?:(?:${FILLING}|надо|нужно|сдать|отдать|передать),?\\s+)*` +
    `(?:${PAID_PERSON}\\s+(?:${PAID_FOR})?|${PAID_FOR}|(?:коммуналка|ипотека|кредит|аренда)\\s+)${DAY_MARK}`,
);

/** «собрание 1830 чт», but not «танцы 1500 чт», which may be the price, or «хоккей 2015» */
const AFTER_APPOINTMENT =
  `(?=(?:1\\d|[7-9])(?:[1-4]0|15|45)(?:${CLAUSE_END}|\\s${DAY_MARK}))` +
  `(?<=(?:^|${DAY_MARK}\\s)${APPOINTMENT}\\s)`;
/** «вск 1100», «завтра 1730 тренировка», «вт 930» */
const WITHOUT_COLON = new RegExp(
  `(?:${AFTER_DAY}|${AFTER_APPOINTMENT})([01]\\d|2[0-3]|[7-9](?=15|30|45))([0-5][05])` +
    `(?!${GOES_ON}|\\s+(?:за|на)\\s|\\s+${PAID_PERSON}${CLAUSE_END}|.*(?:сдать|отдать|купить))`,
);

// «завтра врач 8 20», «завтра к врачу 11 00 взять полис», «каб 12 14 30 завтра», «14 30 на завтра»
const LAST_CLOCK = new RegExp(
  `(?=\\d)(?<=^|[а-я]\\d*\\s|${NUMBERED}\\d+\\s)(?<!${NUMBERED})([7-9]|1\\d|2[0-3])\\s([0-5][05])` +
    `(?:${CLAUSE_END}|(?=\\s*(?:на\\s)?${DAY_MARK}|(?<=[03]0)(?!${GOES_ON}|${COUNTED_AFTER_DAY})\\s[а-я]{3}))`,
);

// «созвон 14 30», «ветеринар 18 30, взять карту», but not «болты 14 30, гайки» or «вода 15 30, газ
// 40 20»
const AFTERNOON_CLOCK = new RegExp(
  `(?=\\d)(?<=[а-я]{3}\\s)(?<!${NUMBERED})(1[3-9]|2[0-3])\\s([0-5][05])${CLAUSE_END}(?!,\\s[а-я]+$|.*\\d\\s\\d)`,
);

/** «в три тридцать», «в 2 часа 30 минут», «в 3 30» */
const SPOKEN = new RegExp(`^(?:(?:[а-я]+|${DAY_MARK}+,?)\\s+)?(?:[а-я]{3,}|\\d+\\s*ч|[1-4]\\s)`);

/**
 * «в 9:00», «завтра 18 30». A time in digits is taken literally: 3:00 is at night, while «в три
 * тридцать» is in the afternoon.
 */
export function matchClock(norm: string): TimeMatch | null {
  const match =
    firstMatch(CLOCKS, norm) ??
    (norm.includes(DAY_MARK) ? LAST_CLOCK : AFTERNOON_CLOCK).exec(norm) ??
    (/\d{3}/.test(norm) && !IS_PAID.test(norm) && !IS_SUM.test(norm)
      ? WITHOUT_COLON.exec(norm)
      : null);
  if (!match) return null;
  const [text, writtenHour, writtenMinute] = match;
  const hour = hourValue(writtenHour);
  const minute = minuteValue(writtenMinute);
  if (hour === 24 && minute === 0) return { hour: 0, minute, nextDay: true, text };
  if (hour > 23 || minute > 59) return null;
  if (SPOKEN.test(text)) return meantTime(match, hour, minute);
  return withDaypart(match, hour, minute) ?? { hour: hourOfActivity(match, hour), minute, text };
}
