import { WEEKDAYS_SHORT } from '../formats';
import { mondayFirst } from '../zonedTime';
import { anyOf, wholeWords, wordsOf } from './words';

export type RepeatMatch = {
  /** Ascending, 0 for Sunday. */
  weekdays: number[];
  text: string;
};

const WORKDAYS = [1, 2, 3, 4, 5];
const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];

const STEMS = ['воскресень', 'понедельник', 'вторник', 'сред', 'четверг', 'пятниц', 'суббот'];

// With a weekday's own endings only: «субботнику» and «средней» are other words.
const WEEKDAY = `(?:${anyOf(STEMS)}(?:[ая](?:ми?|х)?|[уюеыи]|о[мвй]|е[мй])?|${anyOf(WEEKDAYS_SHORT)})(?![а-я])`;
const JOINER = '(?:\\s*[,/]\\s*(?:и\\s+)?|\\s+и\\s+|\\s+)';

/** «по вторникам и четвергам», «каждый вторник, каждую среду» */
const listAfter = (opening: string) =>
  `${opening}\\s+${WEEKDAY}(?:${JOINER}(?:${opening}\\s+)?${WEEKDAY})*`;

/** «с понедельника по пятницу» doesn't come back every Friday; «с субботы по средам» does repeat. */
const END_OF_SPAN = `по\\s(?<=со?\\s+${WEEKDAY}\\s+по\\s)(?!\\s*[а-я]+[ая]м)`;

// The first row that occurs wins, wherever it stands in the phrase.
const REPEATS = [
  {
    pattern: wholeWords('по\\s+(?:будням|рабочим\\s+дням)|(?:по\\s+)?пн\\s?[-–—]\\s?пт'),
    weekdays: WORKDAYS,
  },
  { pattern: wholeWords('по\\s+выходным'), weekdays: [0, 6] },
  { pattern: wholeWords('каждый\\s+день|ежедневно'), weekdays: EVERY_DAY },
  { pattern: wholeWords(`(?!${END_OF_SPAN})${listAfter('по')}`) },
  { pattern: wholeWords(listAfter('кажд(?:ый|ую|ое)')) },
];

/** «плавание пн ср пт»; «в пн и ср» and «со вторника, среды» are single days. */
const TIMETABLE = wholeWords(
  `(?<!(?<![а-я])(?:во?|ко?|со?|на|до|от|за)\\s+)${WEEKDAY}(?:${JOINER}${WEEKDAY})+`,
);

/** The weekly repeat of a normalised phrase: «по будням», «каждую субботу». */
export function matchRepeat(norm: string): RepeatMatch | null {
  for (const { pattern, weekdays } of REPEATS) {
    const text = pattern.exec(norm)?.[0];
    if (text) return { weekdays: weekdays ? [...weekdays] : weekdaysIn(text), text };
  }
  const text = TIMETABLE.exec(norm)?.[0];
  const weekdays = text ? weekdaysIn(text) : [];
  return text && !areNeighbours(weekdays) ? { weekdays, text } : null;
}

const weekdaysIn = (text: string): number[] => {
  const words = wordsOf(text);
  return EVERY_DAY.filter((weekday) =>
    words.some((word) => word === WEEKDAYS_SHORT[weekday] || word.startsWith(STEMS[weekday] ?? '')),
  );
};

/** «сб и вс дача» is one stay, not two days of every week. */
function areNeighbours(weekdays: number[]): boolean {
  const days = weekdays.map(mondayFirst).sort((a, b) => a - b);
  return days.every((day, at) => at === 0 || day - (days[at - 1] ?? 0) === 1);
}
