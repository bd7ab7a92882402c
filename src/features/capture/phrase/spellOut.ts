import { MONTHS_GENITIVE } from '@/contracts/rules/formats';
import { anyOf, normalizePhrase } from '@/contracts/rules/phrase/words';

// People type less than the parser needs to hear, and now and then something that misleads it.

const DAY_WORD =
  'пн|вт|ср|чт|пт|сб|вс|сегодня|завтра|послезавтра|' +
  'понедельник|вторник|среду|четверг|пятницу|субботу|воскресенье';
const DATE_WORD = `(?:${anyOf(MONTHS_GENITIVE)}|числ(?:о|а|у|ом))(?![а-я])`;
const BARE_CLOCK = '(?:[01]?\\d|2[0-3])(?::\\d{2})?(?=\\s|$|,(?!\\d))';

/** «завтра 10 врач», «пт 18:30, кино»; the number in «в субботу 15 марта» is no time. */
const DAY_BEFORE_CLOCK = new RegExp(
  `(?<!\\S)(?:${DAY_WORD})(?=\\s+${BARE_CLOCK}(?!\\s+${DATE_WORD}))`,
  'gi',
);

/** «в пятницу в 9.05» is not the ninth of May. */
const DOTTED_CLOCK = /(?<![а-я])(в\s+(?:[01]?\d|2[0-3]))\.(?=[0-5]\d(?!\.?\d))/g;

/** «до 31 мая», «до пятницы», but not «до 9:00» or «до полудня». */
const LAST_DAY = new RegExp(`(?<![а-я])до\\s+(?!\\d{1,2}:|пол)\\S+(?:\\s+${DATE_WORD})?`, 'g');

/**
 * `heard` is the normalised phrase with its clock times written out. `typed` has the same
 * positions, and a blank wherever a «в» was put in: no title gets a word that nobody typed.
 */
export function spellOut(phrase: string) {
  // A pasted table's long runs of blanks would stall the parser.
  const tight = phrase.replace(/\s+/g, ' ');
  return {
    heard: normalizePhrase(tight.replace(DAY_BEFORE_CLOCK, '$& в')).replace(DOTTED_CLOCK, '$1:'),
    typed: tight.replace(DAY_BEFORE_CLOCK, '$&  '),
  };
}

/** The day until which something repeats must not be taken for the day on which it begins. */
export const withoutLastDay = (heard: string): string =>
  heard.replace(LAST_DAY, (words) => '_'.repeat(words.length));
