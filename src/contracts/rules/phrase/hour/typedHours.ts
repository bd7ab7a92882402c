import { MONTH } from '../day/dayWords';
import { COUNTED, NUMBERED } from '../language/counted';
import { CLAUSE_END } from '../language/pieces';
import { wholeWords } from '../language/words';

// «в17:30», «с9 до 18», but not «витамины в6 и в12», «яйца с1» or «дом 5 к2»
const GLUED_TO_HOUR =
  /(?<![а-яё]|(?:вит|магни|яйц|яиц)[а-яё.]*\s(?:.*\sи\s)?|\d)(?:[вс]|(?<!\d\s)к|до|на(?=\d+[.:]))(?=(?:1?\d|2[0-3]|(?<=до)(?:2\d|3[01]))(?![а-яё\d]))/gi;
/** «с 8до14» */
const GLUED_SPAN = /(?<=\d)\s?(до)\s?(?=\d)/gi;
/** «в 9утра», «в 7 веч.», «в 8 утр» */
const DAYPART = /(\d)\s?(утр|веч|дня|ночи)(?:а|ера?)?(?![а-яё])\.?/gi;
const DAYPARTS: Record<string, string> = { утр: 'утра', веч: 'вечера' };
/** «к 8-ми», «с 9-ти до 18-ти», «с 2х», «к 3м», «в пол 5го» */
const ENDING =
  /(?<=(?<![а-яё])(?:[вкс]|до)\s\d{1,2})-?(?:[мт]и|(?<=к\s\d+)м|(?<=(?:с|до)\s\d+)х)(?![а-яё])|(?<=(?<![а-яё])пол\s?\d{1,2})-?го(?![а-яё])/gi;
/** «кино14.50», «ср28», «пт17.30» */
const GLUED_BEFORE =
  /(?<=[а-яё]{3})(?=\d{1,2}[:.][0-5]\d(?!\d))|(?<=(?<![а-яё\d])(?:пн|вт|ср|чт|пт|сб|вс))(?=\d)/gi;

// «в 1500», but not «в 2026 году», «в 1500 руб»
const WITHOUT_COLON = new RegExp(
  `(?<=(?<![а-яё])[вк]\\s)(0?\\d|1\\d|2[0-3])([0-5][05])(?!\\d|[.,:/-]\\d|\\s?г(?:од[а-я]*)?(?![а-яё])|${COUNTED})`,
  'gi',
);
const SEMICOLON = /(?<![\d:;])(\d{1,2});(?=[0-5]\d(?!\d))/g;

// Not «15,20 и 25 марта», «15,20,25», «18,50 руб»
const MINUTES = `(?=[0-5]\\d(?!\\d|,\\s?\\d|\\sи\\s\\d|\\s${MONTH}|${COUNTED}))`;
/** «в 9,40» */
const COMMA_IN_HOUR = new RegExp(`(?<=(?<![а-яё])[вк]\\s\\d{1,2}),${MINUTES}`, 'gi');
const MEASURED =
  '(?:рост|вес|давление|температура|пульс|сахар|показания|счетчик|счётчик|длина|ширина|высота|глубина|объ?ем|площадь|диаметр|расход)\\s';
/** «собрание 18,30», «с 9,30 до 12», «21,10 в 19», but not «вес 12,40» */
const COMMA = new RegExp(
  `(?<=(?<![\\d.,:/-]|${NUMBERED}|${MEASURED})(?:[7-9]|1\\d|2[0-3])),(?=\\d[05])${MINUTES}|` +
    `(?<=(?<![\\d.,:/-])[4-6]),(?=[1-5][05]${CLAUSE_END}(?!,.*\\d))|` +
    `(?<=(?<![а-яё])(?:с|до|на)\\s\\d{1,2}),${MINUTES}|` +
    '(?<=(?<![\\d.,:/-])\\d{1,2}),(?=(?:0[1-9]|1[0-2])\\sв\\s\\d)',
  'gi',
);
/** «лор 10 03 к 16 30»: the hour follows. */
const GAP_IN_DATE =
  /(?<=(?:^|[а-яё]{3} )[0-3]?\d) (?=0[1-46-9] (?:[вк] \d{1,2}(?!\d)|\d\d[:. ][0-5][05](?!\d)))/gi;

/** «17 30-18 30» */
const GAPS_IN_SPAN = /(?<=[а-яё] )([012]\d) ([0-5][05])\s?[-–—]\s?([012]\d) ([0-5][05])(?!\d)/gi;

/** In «заплатить завтра 18,50» the number is a sum. */
export const IS_PAID = wholeWords(
  '(?:за|о|пере|вы|до|кварт)?плат(?:а|ы|у|ит[ье]?|ил[аи]?|им|ежи?)|взнос[ыа]?|долги?|долж(?:ен|н[аы])|сумм[ауы]|цен[ауы]|' +
    'сто(?:ит|ил[аи]?|имость)|деньги|денег|чек|сдач[ауи]|перевести|переведи|скинуть(?:ся)?',
);

/** A quick exit: this runs on every keystroke, and most phrases need none of it. */
const IS_HASTY =
  /\d(?:[а-яё,;-]|\d{3}|\s(?:веч|утр|[0-5]\d))|(?<![а-яё])(?:[вкс]|до|на|[пвсч][нртбс])\d|[а-яё]{3}\d+[:.]/i;

/**
 * Hours as people type them on a phone, in the way the matchers expect them: «в 7веч» → «в 7
 * вечера», «к 8-ми» → «к 8», «в 15,30» → «в 15.30».
 */
export function withHoursSpelled(phrase: string, norm: string): string {
  if (!IS_HASTY.test(norm)) return phrase;
  const spelled = phrase
    .replace(GLUED_BEFORE, ' ')
    .replace(DAYPART, (_, digit, word) => `${digit} ${DAYPARTS[word.toLowerCase()] ?? word}`)
    .replace(GLUED_SPAN, ' $1 ')
    .replace(GLUED_TO_HOUR, '$& ')
    .replace(ENDING, '')
    .replace(SEMICOLON, '$1:')
    .replace(WITHOUT_COLON, '$1:$2')
    .replace(COMMA_IN_HOUR, '.')
    .replace(GAP_IN_DATE, '.')
    .replace(GAPS_IN_SPAN, '$1:$2-$3:$4');
  return IS_PAID.test(norm) ? spelled : spelled.replace(COMMA, '.');
}
