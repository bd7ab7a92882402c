import { HOUR, hourValue, MINUTE, minuteValue } from './clockWords';
import { COUNTED, COUNTED_AFTER_DAY, NUMBERED } from './counted';
import { hourOfDeed, mayBeEvening, meantHour, spokenHour, withDaypart } from './meantHour';
import { AFTER_DAY, DAY_MARK } from './pieces';
import type { TimeMatch } from './words';

const O_CLOCK = '\\s*(?:ч|час(?:а|ов|ам)?)(?![а-я])\\.?';
/** A number that goes on, or that counts something, is no time. */
const GOES_ON = `[а-я\\d:]|[.,/-]\\d|\\s\\d{3}(?!\\d)|\\s[абгде](?![а-я])|${COUNTED}`;

const CLOCKS = [
  /(?<![а-я])в\s+(\d{1,2}):(\d{2})(?!\d)(?:\s?ч(?:ас(?:а|ов))?(?![а-я])\.?)?/,
  /(?<![а-я\d])(\d{1,2}):(\d{2})(?!\d)(?:\s?ч(?:ас(?:а|ов))?(?![а-я])\.?)?/,
  // «в 18 30», «к 9.15», «завтра 9-00», «в 9 ч 15 мин», «в семь тридцать»
  new RegExp(
    `(?:(?<![а-я])(?:в|к|с|до|(?<!\\d\\s)на)\\s+|${AFTER_DAY})${HOUR}(?:${O_CLOCK}\\s*|ч|\\s*[.-]\\s*|\\s+)` +
      `${MINUTE}(?:\\s*(?:м(?:ин(?:ут[аы]?)?)?|ч(?:асов)?)(?![а-я])\\.?|(?!${GOES_ON}))`,
  ),
  // «созвон 17.00», but not «дом 17.15»; a number up to 12 behind the dot would be a month.
  new RegExp(
    `(?<![\\wа-я.,:/№-]|${NUMBERED})` +
      `([7-9]|1\\d|2[0-3])(?:\\.(?!05|10)|-(?=[03]0))([0-5][05])(?!${GOES_ON})`,
  ),
];

// «завтра врач 8 20»
const LAST_CLOCK = new RegExp(
  `(?<=[а-я]\\s)(?<!${NUMBERED})([7-9]|1\\d|2[0-3])\\s([0-5][05])(?=\\s*(?:$|${DAY_MARK}))`,
);

// «раз в 2 дня», «60 км в час», «в час пик»
const NOT_ONCE = '(?<!(?:(?<!еще\\s|этот\\s)раз|км|капель)\\s)(?!в час пик)';

const DAYPART = /утра|дня|вечера|ночи/;
const WITH_DAYPART = [
  new RegExp(
    `(?<![а-я\\d.,:/-])(?:(?:в|к|с|до|на)\\s+)?${HOUR}(?:${O_CLOCK})?\\s+(утра|вечера)(?![а-я])`,
  ),
  // «на 3 дня» and «2 ночи» say how long.
  new RegExp(`(?<![а-я])${NOT_ONCE}(?:в|к|с|до)\\s+${HOUR}(?:${O_CLOCK})?\\s+(дня|ночи)(?![а-я])`),
  new RegExp(`(?<![а-я\\d.,:/-])${HOUR}${O_CLOCK}\\s+(дня|ночи)(?![а-я])`),
];

const HOURS = [
  // «в 10», «к двум», «в 3 часа», but not «к 2 детям» or «в 1 детскую». «Дом 5 к 2» is an address,
  // and in «врач 25 в 16» the first number may well be a day.
  new RegExp(
    `(?<![а-я]|(?<!${NUMBERED})(?<!\\d)\\d{1,2}\\s|\\d\\s(?=к))${NOT_ONCE}[вк]\\s+${HOUR}` +
      `(?:${O_CLOCK}|(?!${GOES_ON}|\\s+[а-я]{3,}(?:[ая][мх]|[ую]ю)(?![а-я])))`,
  ),
  // «с 9», with nothing behind it that would be counted
  new RegExp(`(?<![а-я])с\\s+${HOUR}(?:${O_CLOCK}|(?=\\s*(?:,|$)))`),
  // «завтра 10 врач», «завтра 10 ч врач», but not «завтра 2 ч уборки»
  new RegExp(
    `${AFTER_DAY}(\\d{1,2})(?:(?<=[7-9]|\\d\\d)\\s?ч(?![а-я])\\.?|(?!${GOES_ON}|${COUNTED_AFTER_DAY}))`,
  ),
  // «маникюр на субботу на 18», but a table on Saturday «на 4» is for four.
  new RegExp(`${AFTER_DAY}(?<!(?:стол|билет|мест|порци).*)на\\s+${HOUR}(?=\\s*(?:,|$))`),
  // «репетитор 18ч», «собрание 17 часов»
  /(?<![\wа-я.,:/-]|(?:на|по|за)\s)(1[3-9]|2[0-3])\s?ч(?:ас(?:а|ов))?(?![а-я])\.?/,
];

/** «в три тридцать», «в 2 часа 30 минут», «в 3 30» */
const SPOKEN = new RegExp(`^(?:(?:[а-я]+|${DAY_MARK}+,?)\\s+)?(?:[а-я]{3,}|\\d+\\s*ч|[1-4]\\s)`);

/**
 * «в 9:00», «завтра 18 30»: written minutes are taken at their word, 3:00 is at night, while
 * «в три тридцать» is in the afternoon.
 */
export function matchClock(norm: string): TimeMatch | null {
  const match = firstOf(CLOCKS, norm) ?? (norm.includes(DAY_MARK) ? LAST_CLOCK.exec(norm) : null);
  if (!match) return null;
  const hour = hourValue(match[1]);
  const minute = minuteValue(match[2]);
  if (hour === 24 && minute === 0) return { hour: 0, minute, nextDay: true, text: match[0] };
  if (hour > 23 || minute > 59) return null;
  const time = withDaypart(match, hour, minute);
  if (time) return time;
  const [text] = match;
  if (!SPOKEN.test(text)) return { hour: hourOfDeed(hour, norm), minute, text };
  const meant = meantHour(hour, norm);
  return { hour: meant, minute, text, mayBeEvening: mayBeEvening(meant, norm) };
}

/** «в 7 вечера», «в 3»: three in the afternoon. */
export function matchHour(norm: string): TimeMatch | null {
  const said = DAYPART.test(norm) ? firstOf(WITH_DAYPART, norm) : null;
  if (said) return wholeHour(spokenHour(hourValue(said[1]), said[2]), said[0]);
  const match = firstOf(HOURS, norm);
  if (!match) return null;
  const hour = hourValue(match[1]);
  const time = withDaypart(match, hour);
  if (time || hour > 23) return time;
  const meant = meantHour(hour, norm);
  return { hour: meant, minute: 0, text: match[0], mayBeEvening: mayBeEvening(meant, norm) };
}

function firstOf(patterns: RegExp[], norm: string): RegExpExecArray | null {
  for (const pattern of patterns) {
    const match = pattern.exec(norm);
    if (match) return match;
  }
  return null;
}

const wholeHour = (hour: number, text: string): TimeMatch | null =>
  hour <= 23 ? { hour, minute: 0, text } : null;
