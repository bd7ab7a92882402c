import { COUNTED_AFTER_DAY, GOES_ON } from '../language/counted';
import { DAY_MARK } from '../language/pieces';
import { anyOf, WEEKDAY_WORDS, wholeWords } from '../language/words';
import { MONTH } from './dayWords';
import { NO_DAY, WEEKDAY } from './weekdays';

// «на васкрисенье», «в панидельнег», «во фторнек», «в чтверк», «в петницу», «сиводня»
const MISSPELLED = [
  'в[оа]?с?кр[еи]?с[еи]?н[ьие]{1,2}[еяю]?',
  'п[оа]н[а-я]{0,2}д[а-я]{2,5}[кг][ауие]?',
  '[вф]т[оа]?р[а-я]?н[а-я]?к[ауие]?',
  'ч[еи]?т?в[а-я]?[еи]?р(?:г[ауе]?|[кх])',
  'п[яеи]т[а-я]?н(?:[а-я]?ц+[аыуе]?|[а-я]{2,3}[уые])',
  'су[пб]+[оа]т+[аыуе]?',
  'с[еи][гв][оа]?дн[яеи]',
  '(?<=(?<![а-я])во?\\s+)(?:вос|воск|втор?|сред?|чет|пят|субо)',
];

const ANY_DAY = wholeWords(
  [
    // «через субботу», «в первый вторник апреля», but not «чёрная пятница»
    `(?<!${NO_DAY})(?:${WEEKDAY}|${anyOf(MISSPELLED)})`,
    `[а-я]+(?:ое|ье|его|ого)\\s+${MONTH}`,
    `\\d{1,2}\\s?(?:${MONTH}|марат|м[а-я]{0,2}я|[а-я]{0,2}ая)`,
    // «в следующую срду»
    '(?<=(?<![а-я])в\\s+)(?:(?:следующ|ближайш|будущ)(?:ий|ую|ее)(?!\\s+раз)|ср(?!ок|уб)[а-я]{2,3}|с[а-я]{0,2}еду)',
    // «в рт в 10», «в пнт 15:00», but not «в дк в 18»
    `(?<=(?<![а-я])в\\s+)[бвгдзкмнпрстфхцчш]{1,2}[бднрст](?<!дс)(?=\\s+${DAY_MARK})`,
    // «20-х числах», «16-ое в 10», but not «в 5-м классе»
    '\\d{1,2}-?(?:г[а-я]{1,2}|[а-я]?г?о{1,2})',
    '\\d{1,2}-?(?:х|о?го|о?му|о?е)(?=\\s+(?:в|числ[а-я]*)(?![а-я])|[^а-я]*$)',
    '(?!пол)[а-я]{0,8}да?ц[а-я]{1,4}(?:\\s+[а-я]+)?го(?!\\s+класс)',
    '(?<=^)\\d{1,2}/\\d{1,2}(?!\\d)',
    // «31 дежурю с 20», but not «30 отжиманий в 8»
    `(?<=^)(?:2[5-9]|3[01])(?=\\s[а-я]+(?<!ий)\\s)(?!${GOES_ON}|${COUNTED_AFTER_DAY})`,
    'через\\s+(?:\\S+\\s+){0,2}(?:день|дня|дней|недел[а-я]+|месяц[а-я]*|выходн[а-я]+)',
  ].join('|'),
);

const PERIOD =
  '(?:(?:январ|феврал|апрел|июн|июл|сентябр|октябр|ноябр|декабр)[а-я]{1,2}|(?<!к\\s)март[ае]?|ма[ейя]|август[ае]?|' +
  'недел[а-я]{1,2}|месяц[а-я]{0,2}|каникул[а-я]{0,3}|майски[ех]|праздник(?:и|ах)|нов(?:ый|ом|ого) год[ау]?|' +
  'рождеств[оа]|пасх[уеи]|масленниц[уеы])';
const SOME_PERIOD = `(?:(?:в|на|к|с|после|до)\\s+(?:[а-я]+\\.?\\s+){0,2}${PERIOD}|летом|осенью|зимой|весной)`;
/** «на каникулах», «летом» */
export const SOMEWHEN = wholeWords(SOME_PERIOD);
/** «В апреле в 10 врач», but not «в 19 выбрать отель на июль» */
const PERIOD_OF_HOUR = new RegExp(
  `^${SOME_PERIOD}(?![а-я])|(?<![а-я])${SOME_PERIOD}\\s+${DAY_MARK}`,
);

/** «Завтра врач, послезавтра школа», but not «сегодня собрать сумку на завтра» */
const ANOTHER_DAY = wholeWords(
  '(?<!(?<![а-я])(?:на|к|до|за|с|про)\\s+)(?:сегодня|завтра|послезавтра)',
);

/**
 * «В пятницу врач, в субботу гости», «смены пн вт с 8 до 20, пт в ночь», but not «завтра, в среду»
 */
export const ANOTHER_WEEKDAY = new RegExp(
  `(?=[,\\s])(?<!${DAY_MARK})(?:,|\\sи|\\sа)\\s+(?:(?:во?|по)\\s+)?${WEEKDAY}(?![а-я])|` +
    `(?=[вспч])(?<![а-я]|(?<![а-я])(?:на|к|до|за|со?|про)\\s+)${WEEKDAY}(?![а-я]).*(?<![а-я])(?:[вкс]\\s+(?:\\d|ночь)|\\d{1,2}[: ][0-5]\\d(?!\\d)|(?<=${WEEKDAY}\\s)\\d{1,2}\\s*$)`,
);

/** «Сб 24 день рождения», where the 24th is no Saturday, and «сб 13 в 15» */
const ANOTHER_DATE = new RegExp(
  `${DAY_MARK},?\\s(?:(?:2[3-9]|3[01])(?!${GOES_ON}|${COUNTED_AFTER_DAY})|\\d{1,2},?\\s${DAY_MARK})`,
);

/** «31 ноября»: a date that doesn't exist */
const NO_DATE = new RegExp(`\\d\\s?${MONTH}`);
/** «врач завтра в 57», but not «в 57 школу», «к 1 паре» or «дом 5 к 2» */
const UNREAD_HOUR = new RegExp(
  `(?<![а-я]|\\d\\s)[вк]\\s\\d{1,2}(?:[:.,]\\d\\d)?(?=[\\s.!]*$|,|\\s${DAY_MARK})`,
);

const EVERY_SECOND = new RegExp(`кажд[а-я]+\\s(?:втор|трет|четверт)[а-я]+\\s${WEEKDAY}(?![а-я])`);

/** Whether a phrase without any day or time that could be read speaks of one. */
export const speaksOfSomeDay = (norm: string): boolean =>
  /\d/.test(norm) ? NO_DATE.test(norm) || UNREAD_HOUR.test(norm) : EVERY_SECOND.test(norm);

const BESIDE_DAY = new RegExp(
  `(?=[вспч])(?<![а-я])(?<!(?<![а-я])(?:на|к|до|за|со?|про|по)\\s+)(${WEEKDAY}),?\\s+${DAY_MARK}|${DAY_MARK}(?:,?\\s+|\\s*\\()(?:во?\\s+)?(${WEEKDAY})(?![а-я])`,
);

/** «Во вторник 21 октября врач», but the 21st is a Wednesday. */
export function isOtherWeekday(marked: string, weekday: number): boolean {
  const [, before, after] = BESIDE_DAY.exec(marked) ?? [];
  const said = WEEKDAY_WORDS.get(before ?? after ?? '');
  return said !== undefined && said !== weekday;
}

/**
 * Whether a phrase names a day that wasn't read. What was read is marked. Without this check a time
 * alone would be saved for today, and one of two days would be lost.
 */
export const speaksOfUnreadDay = (
  marked: string,
  { hasDate, hasTime }: { hasDate: boolean; hasTime: boolean },
): boolean =>
  (!hasTime && UNREAD_HOUR.test(marked)) ||
  (hasDate
    ? ANOTHER_DAY.test(marked) || ANOTHER_WEEKDAY.test(marked) || ANOTHER_DATE.test(marked)
    : ANY_DAY.test(marked) || PERIOD_OF_HOUR.test(marked));
