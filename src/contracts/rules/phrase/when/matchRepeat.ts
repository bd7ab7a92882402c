import { EVERY_DAY } from '../../repeats';
import { mondayFirst } from '../../zonedTime';
import { WEEKDAY } from '../day/weekdays';
import { matchTime } from '../hour/matchTime';
import { clauseAround, markDay } from '../language/pieces';
import {
  EVERY_EVENING,
  EVERY_MORNING,
  WEEKDAY_WORDS,
  wholeWords,
  wordsOf,
} from '../language/words';
import { isWeeklyLesson } from './lessons';

export type RepeatMatch = {
  /** Ascending, 0 for Sunday. */
  weekdays: number[];
  /**
   * The words to hide before the day and time are read. Empty for «каждый вечер», which tells the
   * time as well.
   */
  text: string;
  /** The words to cut out of the title. */
  said: string;
};

const SHORTEST_TIMETABLE = 4;

const DAY = `${WEEKDAY}(?![а-я])`;
const JOINER = '\\.?(?:\\s*[,/]\\s*(?:и\\s+)?|\\s+и\\s+|\\s+)';

/** «по вторникам и четвергам», «каждый вторник, каждую среду» */
const listAfter = (opening: string) =>
  `${opening}\\s+${DAY}(?:${JOINER}(?:${opening}\\s+)?${DAY})*`;

/** «с понедельника по пятницу» isn't every Friday, but «с субботы по средам» is every Wednesday. */
const END_OF_SPAN = `по\\s(?<=со?\\s+${DAY}\\s+по\\s)(?!\\s*[а-я]+[ая]м)`;

// The first row that matches wins, wherever it matches in the phrase.
const REPEATS = [
  {
    pattern: wholeWords(
      '(?:по|в)\\s+(?:будн[яие]м|будни|рабочим\\s+дням)|каждый\\s+(?:будний|рабочий)\\s+день|' +
        '(?:каждый\\s+день|ежедневно),?\\s+кроме\\s+выходных',
    ),
    weekdays: [1, 2, 3, 4, 5],
  },
  { pattern: wholeWords('по\\s+выходным|каждые\\s+выходные'), weekdays: [0, 6] },
  { pattern: wholeWords('кажд(?:ый|\\.)?\\s+день|ежедн(?:евно)?'), weekdays: EVERY_DAY },
  {
    pattern: wholeWords(`${EVERY_MORNING}|${EVERY_EVENING}`),
    weekdays: EVERY_DAY,
    tellsTime: true,
  },
  { pattern: wholeWords(`(?!${END_OF_SPAN})${listAfter('по')}`) },
  { pattern: wholeWords(listAfter('кажд(?:ый|ую|ая|ое|ые|\\.)?')) },
];

/** A quick exit for most phrases, because this runs on every keystroke. */
const SAYS_REPEAT = /кажд|ежедн|будн|рабоч|по\s/;

/** «плавание пн ср пт», «танцы во вторник и четверг»; «со вторника, среды» are single days. */
const TIMETABLE = wholeWords(
  `(?=[впсч])(?:во?\\s+)?(?<!(?<![а-я])(?:ко?|со?|на|до|от|за)\\s+)${DAY}(?:${JOINER}(?:во?\\s+)?${DAY})+`,
);
const RANGE = wholeWords(`(?:по\\s+)?(${DAY})\\s?[-–—]\\s?(${DAY})`);
const FROM_TO = wholeWords(`со?\\s+(${DAY})\\s+(?:по|до)\\s+(${DAY})`);

/** The weekly repeat of a normalised phrase: «по будням», «каждую субботу». */
export function matchRepeat(norm: string): RepeatMatch | null {
  for (const { pattern, weekdays, tellsTime } of SAYS_REPEAT.test(norm) ? REPEATS : []) {
    const text = pattern.exec(norm)?.[0];
    if (!text) continue;
    return {
      weekdays: [...(weekdays ?? weekdaysIn(text))],
      text: tellsTime ? '' : text,
      said: text,
    };
  }
  return matchTimetable(norm) ?? matchRange(norm);
}

function matchTimetable(norm: string): RepeatMatch | null {
  const text = TIMETABLE.exec(norm)?.[0];
  if (!text) return null;
  const weekdays = weekdaysIn(text);
  const days = weekdays.map(mondayFirst).sort((a, b) => a - b);
  // «Сб и вс дача» is one stay, not two days of every week. «В пн и ср» may be single days.
  const areNeighbours = days.every((day, at) => at === 0 || day - (days[at - 1] ?? 0) === 1);
  const maybeSingle = areNeighbours || /^во?\s/.test(text);
  return maybeSingle && !isTaughtOn(text, norm) ? null : { weekdays, text, said: text };
}

/** «футбол сб вс в 10», «танцы во вторник и четверг в 17:30», «школа пн вт ср чт пт» */
const isTaughtOn = (days: string, norm: string): boolean =>
  isWeeklyLesson(clauseAround(days, norm)) &&
  (weekdaysIn(days).length >= SHORTEST_TIMETABLE ||
    matchTime({ norm: markDay(norm, days) }) !== null);

/**
 * «пн-пт школа» repeats, «сб-вс дача» doesn't. «С понедельника по пятницу» repeats only for
 * lessons: «командировка с понедельника по пятницу» is a single stay.
 */
function matchRange(norm: string): RepeatMatch | null {
  const match = RANGE.exec(norm) ?? FROM_TO.exec(norm);
  if (!match) return null;
  const [text, first = '', last = ''] = match;
  if (/^со?\s/.test(text) && !isWeeklyLesson(clauseAround(text, norm))) return null;
  const [from, to] = [first, last].map((word) => mondayFirst(weekdaysIn(word)[0] ?? 0));
  const weekdays = EVERY_DAY.filter(
    (weekday) => mondayFirst(weekday) >= (from ?? 0) && mondayFirst(weekday) <= (to ?? 0),
  );
  return weekdays.length >= SHORTEST_TIMETABLE ? { weekdays, text, said: text } : null;
}

const weekdaysIn = (text: string): number[] => {
  const named = wordsOf(text).map((word) => WEEKDAY_WORDS.get(word));
  return EVERY_DAY.filter((weekday) => named.includes(weekday));
};
