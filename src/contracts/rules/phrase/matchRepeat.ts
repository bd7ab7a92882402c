import { mondayFirst } from '../zonedTime';
import { WEEKDAY } from './weekdays';
import { EVERY_EVENING, EVERY_MORNING, WEEKDAY_WORDS, wholeWords, wordsOf } from './words';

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

const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];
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
  { pattern: wholeWords(listAfter('кажд(?:ый|ую|ое|ые|\\.)?')) },
];

/** «плавание пн ср пт»; «в пн и ср» and «со вторника, среды» are single days. */
const TIMETABLE = wholeWords(
  `(?<!(?<![а-я])(?:во?|ко?|со?|на|до|от|за)\\s+)${DAY}(?:${JOINER}${DAY})+`,
);
const RANGE = wholeWords(`(?:по\\s+)?(${DAY})\\s?[-–—]\\s?(${DAY})`);

/** The weekly repeat of a normalised phrase: «по будням», «каждую субботу». */
export function matchRepeat(norm: string): RepeatMatch | null {
  for (const { pattern, weekdays, tellsTime } of REPEATS) {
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
  // «Сб и вс дача» is one stay, not two days of every week.
  const areNeighbours = days.every((day, at) => at === 0 || day - (days[at - 1] ?? 0) === 1);
  return areNeighbours ? null : { weekdays, text, said: text };
}

/** «пн-пт школа» repeats, «сб-вс дача» doesn't. */
function matchRange(norm: string): RepeatMatch | null {
  const [text, first = '', last = ''] = RANGE.exec(norm) ?? [];
  if (text === undefined) return null;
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
