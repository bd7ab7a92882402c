import { anyOf, wholeWords } from './words';

export type RepeatMatch = {
  /** Ascending, 0 for Sunday. */
  weekdays: number[];
  text: string;
};

const STEMS = ['воскресень', 'понедельник', 'вторник', 'сред', 'четверг', 'пятниц', 'суббот'];

// With a weekday's own endings only: «субботнику» and «средней» are other words.
const WEEKDAY = `${anyOf(STEMS)}(?:[ая](?:ми?|х)?|[уюеыи]|о[мвй]|е[мй])?(?![а-я])`;

/** «по вторникам и четвергам», «каждый вторник, каждую среду» */
const listAfter = (opening: string) =>
  `${opening}\\s+${WEEKDAY}(?:\\s*[,и]\\s*(?:${opening}\\s+)?${WEEKDAY})*`;

/** «с понедельника по пятницу» doesn't come back every Friday; «с субботы по средам» does repeat. */
const END_OF_SPAN = `по\\s(?<=со?\\s+${WEEKDAY}\\s+по\\s)(?!\\s*[а-я]+[ая]м)`;

// The first row that occurs wins, wherever it stands in the phrase.
const REPEATS = [
  { pattern: wholeWords('по\\s+будням'), weekdays: [1, 2, 3, 4, 5] },
  { pattern: wholeWords('по\\s+выходным'), weekdays: [0, 6] },
  { pattern: wholeWords('каждый\\s+день|ежедневно'), weekdays: [0, 1, 2, 3, 4, 5, 6] },
  { pattern: wholeWords(`(?!${END_OF_SPAN})${listAfter('по')}`) },
  { pattern: wholeWords(listAfter('кажд(?:ый|ую|ое)')) },
];

/** The weekly repeat of a normalised phrase: «по будням», «каждую субботу». */
export function matchRepeat(norm: string): RepeatMatch | null {
  for (const { pattern, weekdays } of REPEATS) {
    const text = pattern.exec(norm)?.[0];
    if (text) return { weekdays: weekdays ? [...weekdays] : weekdaysIn(text), text };
  }
  return null;
}

const weekdaysIn = (text: string): number[] =>
  STEMS.flatMap((stem, weekday) => (text.includes(stem) ? [weekday] : []));
