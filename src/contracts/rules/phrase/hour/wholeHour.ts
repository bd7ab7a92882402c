import { APPOINTMENT, DOCTOR } from '../language/appointments';
import { COUNTED_AFTER_DAY, GOES_ON, NUMBERED } from '../language/counted';
import { AFTER_DAY, CLAUSE_END, DAY_MARK } from '../language/pieces';
import { firstMatch, type TimeMatch } from '../language/words';
import { DAYPART, HOUR, hourValue, O_CLOCK } from './clockWords';
import { meantTime, spokenHour } from './meantHour';

// «раз в 2 дня», «60 км в час», «в час пик»
const NOT_ONCE = '(?<!(?:(?<!еще\\s|этот\\s)раз|км|капель)\\s)(?!в час пик)';

// «не в 5, а в 6», «в 5, а не в 6»
const NOT_BUT = '(?:не\\s+в\\s+\\d{1,2},?\\s+а\\s+)?(?<!(?<![а-я])не\\s)';
const BUT_NOT = '(?:,?\\s+а\\s+не\\s+в\\s+\\d{1,2}(?![\\d:]))?';

const ANY_DAYPART = new RegExp(DAYPART);
const WITH_DAYPART = [
  new RegExp(
    `(?<![а-я\\d.,:/-])(?:(?:в|к|с|до|на)\\s+)?${HOUR}(?:${O_CLOCK})?\\s+(утра|вечера)(?![а-я])`,
  ),
  // «на 3 дня» and «2 ночи» are durations.
  new RegExp(`(?<![а-я])${NOT_ONCE}(?:в|к|с|до)\\s+${HOUR}(?:${O_CLOCK})?\\s+(дня|ночи)(?![а-я])`),
  new RegExp(`(?<![а-я\\d.,:/-])${HOUR}${O_CLOCK}\\s+(дня|ночи)(?![а-я])`),
];

// «Смена 12 часов» and «поездка 10 часов» are that long.
const LASTING =
  '(?:смен|дежурств|работ|поездк|дорог|пути|перелет|лет[еи]ть|ехать|езды|сон|спать|подряд)[а-я]*';
const FULL_HOUR = '([89]|1\\d|20)\\s+час(?:ов)?(?![а-я])';

/** «дом 5 к 2», «Мира 12 к 1», but not «каб 12 к 9», «рейс 1234 к 9» or «магний в6 к 9» */
const HOUSE =
  '(?<!\\d{3}|[а-я]|(?:автобус|троллейбус|трамва|маршрутк|каб|кв|ауд|класс|групп|зал|палат|мест|вагон|ряд|окн)[а-я]*\\.?\\s\\d*)\\d\\s(?=к\\s\\d(?!\\d))';

/** The phrase also names a day, before or after the hour. */
const WITH_DAY = `(?:(?<=${DAY_MARK}.*)|(?=.*${DAY_MARK}))`;

const HOURS = [
  // «в 10», «к двум», «в 3 часа», «в 5 детей забрать», «в 10 детям прививка», but not «к 2 детям» or
  // «в 1 детскую». «Дом 5 к 2» is an address, and in «врач 25 в 16» the first number may well be a day.
  new RegExp(
    `(?=[внк])(?<![а-я]|(?<!${NUMBERED}|${DAY_MARK}\\s)(?<![а-я\\d])\\d{1,2}\\s|${HOUSE})${NOT_ONCE}${NOT_BUT}[вк]\\s+${HOUR}` +
      `(?:${O_CLOCK}|(?=\\s+детей)|(?!${GOES_ON}|\\s+[а-я]{3,}(?:[ая]х|(?<=к\\s\\d+\\s[а-я]+[ая])м|[ую]ю)(?![а-я])))${BUT_NOT}`,
  ),
  // «завтра около 4 привезут диван», but not «около 4 коробок»
  new RegExp(
    `(?<![а-я])(?:около|в\\s+районе)\\s+${HOUR}` +
      `(?:${O_CLOCK}|${CLAUSE_END}|${WITH_DAY}(?!${GOES_ON}|\\s+(?!подарок|урок|звонок)[а-я]+(?:[ое]в|ей|[ое]к)(?![а-я])))`,
  ),
  // «с 9», «завтра с 9 работаю», but not «завтра с 2 детьми»
  new RegExp(
    `(?<![а-я])с\\s+${HOUR}` +
      `(?:${O_CLOCK}|${CLAUSE_END}|${WITH_DAY}(?!${GOES_ON}|\\s+(?:(?!дом)[а-я]+(?:[аяь]ми|ом)|по|до(?!\\s+пол))(?![а-я])))`,
  ),
  // «завтра 10 врач», «завтра 10 ч врач», but not «завтра 2 ч уборки»
  new RegExp(
    `${AFTER_DAY}(\\d{1,2})(?:(?<=[7-9]|\\d\\d)\\s?ч(?![а-я])\\.?|(?!${GOES_ON}|${COUNTED_AFTER_DAY}))`,
  ),
  // «маникюр на субботу на 18», but «стол на субботу на 4» is for four people.
  new RegExp(
    `${AFTER_DAY}(?<!(?:стол|билет|мест|порци).*)на\\s+${HOUR}` +
      `(?:${CLAUSE_END}|(?=\\s*к\\s)|(?<=[89]|1\\d)(?!${GOES_ON}|${COUNTED_AFTER_DAY}))`,
  ),
  // «завтра к врачу на 10», «к врачу на 10 завтра», «маникюр на 11 в пятницу», «завтра врач 11»
  new RegExp(
    `(?=[н\\d])(?<=(?<![а-я])(?:к\\s[а-я]+|запис[а-я]+|прием|${DOCTOR}|маникюр|стрижка|будильник)\\s)(?:на\\s+)?${HOUR}` +
      `(?:${CLAUSE_END}(?<=${DAY_MARK}.*)|(?=\\s*${DAY_MARK}))`,
  ),
  // «завтра танцы 17», «футбол 18 пт», but not «форма футбол 10»
  new RegExp(
    `(?=\\d)(?<=(?:^|${DAY_MARK}\\s)(?:${APPOINTMENT}|зубной|узи|мрт|прививка|массаж|анализы|кино|театр|концерт|спектакль|мастер)\\s)(1\\d|2[01])` +
      `(?:${CLAUSE_END}(?<=${DAY_MARK}.*)|(?=\\s*${DAY_MARK}))`,
  ),
  // «репетитор 18ч», «собрание 17 часов»
  new RegExp(`(?=\\d)(?<![\\wа-я.,:/-]|(?:на|по|за)\\s)(1[3-9]|2[0-3])${O_CLOCK}`),
  // «врач завтра на 16 часов», «поликлиника 11 часов четверг», but not «няня завтра на 8 часов»
  new RegExp(
    `(?:${AFTER_DAY}(?:на\\s+(?=1[3-9]))?${FULL_HOUR}|(?<![\\wа-я.,:/-]|(?:на|по|за)\\s)${FULL_HOUR}(?=,?\\s+${DAY_MARK}))` +
      `(?<!${LASTING}.*)(?!.*${LASTING})`,
  ),
];

/** «в 7 вечера», «в 3»: three in the afternoon. */
export function matchHour(norm: string): TimeMatch | null {
  const said = ANY_DAYPART.test(norm) ? firstMatch(WITH_DAYPART, norm) : null;
  if (said) {
    const [text, written, daypart] = said;
    const hour = spokenHour(hourValue(written), daypart);
    // «В воскресенье в 12 ночи» is when Sunday ends.
    const isNight = hour === 0 && daypart === 'ночи';
    return hour <= 23 ? { hour, minute: 0, text, ...(isNight && { isNight }) } : null;
  }
  const match = firstMatch(HOURS, norm);
  const hour = hourValue(match?.[1] ?? match?.[2]);
  if (!match || hour > 23) return null;
  // «Дежурство в субботу с 17 на 18»: the numbers are days.
  const isDay = match[0].startsWith('с') && norm.includes(`${match[0]} на ${hour + 1}`);
  return isDay ? null : meantTime(match, hour);
}
