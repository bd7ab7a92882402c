/*
 * Reads dates told by their distance from now and returns them with the words they were found in.
 * Days and weeks become a shift in days, months and years a calendar date, and hours and minutes
 * an exact offset in milliseconds. Each matcher returns null when its words are missing, so that
 * the caller can try the next one.
 */
import { addWallDays, MS_PER_MINUTE } from '../../zonedTime';
import {
  AMOUNT,
  amountValue,
  type DateMatch,
  type PhraseContext,
  wholeWords,
} from '../language/words';
import { MONTH, monthNumber } from './dayWords';
import { addWallMonths } from './shift';
import { refineByWeekday } from './weekdays';

// The first row that matches wins, wherever it matches in the phrase.
const DAY_WORDS = [
  { word: 'послепослезавтра', days: 3 },
  { word: 'послезавтра', days: 2 },
  { word: 'после завтра', days: 2 },
  { word: 'назавтра', days: 1 },
  { word: 'завтра', days: 1 },
  { word: 'завтрашнему дню', days: 1 },
  { word: 'сегодня', days: 0 },
  { word: 'позавчера', days: -2 },
  { word: 'вчера', days: -1 },
].map((row) => ({ ...row, pattern: wholeWords(row.word) }));

/** «сегодня сдать анализы на завтра», «вечером собрать рюкзак на завтра» */
const FOR_TOMORROW =
  /(?<![а-я])(?:сегодня|вечером\s(?:.*\s)?[а-я]+т[ьи](?:ся)?)\s.*(?<![а-я])(?:на|к)\s+завтра(?![а-я])/;

const DAYS = wholeWords(`через\\s+(${AMOUNT})\\s*(день|дня|дней|дн|неделю|недели|недель|нед)`);
// «недели через две», «через дня три»
const ROUGHLY_DAYS = wholeWords(`(?:через\\s+)?(дня|недели)\\s+(?:через\\s+)?(${AMOUNT})`);
// «Через день» is every other day. The empty group stands where the other pattern has its amount.
const ONE_WEEK = wholeWords('через\\s+()(нед(?:елю)?)');
const MONTHS = wholeWords(
  `через\\s+(?:(${AMOUNT})\\s*)?(месяц|месяца|месяцев|мес|год|года|лет|полгода)`,
);
const MINUTE = 'мин(?:ут[уы]?)?\\.?';
// «через 2 часа», «через час 20 мин»
const HOURS = wholeWords(
  `через\\s+(?:(${AMOUNT})\\s*(?:час|часа|часов|ч\\.?)|час(?:ик|ок)?)(?:\\s+(\\d{1,2})\\s*${MINUTE})?`,
);
// «через 2,5 часа», «через час с половиной»
const HALF_HOURS = wholeWords(
  `через\\s+(?:(${AMOUNT})(?:[.,]5|\\s+с\\s+половиной)\\s*(?:час(?:а|ов)?|ч)|час\\s+с\\s+половиной)`,
);
// «минут через 20», «через часа два»
const ROUGHLY = wholeWords(
  `(?:(минут|часа|часов)\\s+через|через\\s+(минут|часа|часов))\\s+(${AMOUNT})`,
);
const MINUTES = wholeWords(`через\\s+(${AMOUNT})\\s*${MINUTE}`);
const ONE_OFFSET = wholeWords('через\\s+(полтора\\s+часа|пол\\s?час(?:а|ика)|минуту)');

export function matchRelativeDayWord(context: PhraseContext): DateMatch | null {
  const { norm } = context;
  // This comes before the table, where «завтра» stands above «сегодня» and would move today's task
  // to tomorrow. The text is «сегодня» even if the phrase only says «вечером».
  if (norm.includes(' завтра') && FOR_TOMORROW.test(norm)) {
    return { kind: 'shift', days: 0, text: 'сегодня' };
  }
  // The plain search spares most rows their pattern. «После завтра» has to stand above «завтра»,
  // which is a whole word inside it and would give 1 day instead of 2.
  const row = DAY_WORDS.find(({ word, pattern }) => norm.includes(word) && pattern.test(norm));
  return row ? { kind: 'shift', days: row.days, text: withItsDate(row, context) } : null;
}

/**
 * Only a date directly behind the day word counts. The end of the pattern turns down a number that
 * goes on and the start of a span, such as «15.10 - 18.10».
 */
const ITS_DATE = new RegExp(
  `^[,\\s(]+(\\d{1,2})(?:\\.(0[1-9]|1[0-2])(?:\\.(?:20)?\\d\\d)?|\\s(${MONTH}))\\)?(?!\\.?\\d|\\s?[-–—]\\s?\\d|\\s(?:до|по)\\s\\d)`,
);

/** «завтра 15.10», if that is its date, and not a quarter past three; «завтра, 15 октября» */
function withItsDate({ word, days, pattern }: (typeof DAY_WORDS)[number], context: PhraseContext) {
  const { norm, nowParts } = context;
  // The slice relies on the pattern's match starting at the word's first letter.
  const after = norm.slice(norm.search(pattern) + word.length);
  const [beside, day, month, monthName] = ITS_DATE.exec(after) ?? [];
  const its = addWallDays(nowParts, days);
  // On 14 October, «завтра 15.10» names the 15th of month 10, as tomorrow does, so the date joins
  // the text. On other days it stays out. Without a match the day is NaN, which equals nothing.
  const isSame = Number(day) === its.day && (Number(month) || monthNumber(monthName)) === its.month;
  return beside && isSame ? word + beside : word;
}

/** «через 3 дня», «через 2 недели в пятницу» */
export function matchRelativeAmount(context: PhraseContext): DateMatch | null {
  const { norm } = context;
  // All three sources give the text, the amount and the unit in this order. ONE_WEEK's empty
  // amount counts as 1 below.
  const [text, amount, unit] = DAYS.exec(norm) ?? ONE_WEEK.exec(norm) ?? roughly(norm);
  if (text === undefined) return null;
  const count = amount ? amountValue(amount) : 1;
  // Only weeks can be refined by a weekday, as in «через 2 недели в пятницу», which starts from a
  // shift of 14 days.
  return unit?.startsWith('нед')
    ? refineByWeekday(context, { kind: 'shift', days: count * 7, text })
    : { kind: 'shift', days: count, text };
}

function roughly(norm: string): (string | undefined)[] {
  const [text, unit, amount] = ROUGHLY_DAYS.exec(norm) ?? [];
  // Both «через» are optional in the pattern, so it also finds a bare «дня три», which is turned
  // down here. Unit and amount swap places to fit the caller.
  return text?.includes('через') ? [text, amount, unit] : [];
}

/** «через месяц», «через полгода», «через 2 года» */
export function matchRelativeMonths({ norm, nowParts }: PhraseContext): DateMatch | null {
  const [text, amount, unit] = MONTHS.exec(norm) ?? [];
  if (text === undefined || unit === undefined) return null;
  const count = amount ? amountValue(amount) : 1;
  // «Через 2 года» is 2 * 12 = 24 months. Half a year is 6, whatever the amount.
  const months = unit === 'полгода' ? 6 : unit.startsWith('мес') ? count : count * 12;
  return { kind: 'wall', wall: addWallMonths(nowParts, months), text };
}

/** «через 2 часа», «через полчаса» */
export function matchExactOffset({ norm }: PhraseContext): DateMatch | null {
  // Halves go first: HOURS would find «через час» in «через час с половиной» and lose 30 minutes.
  // «Через 2,5 часа» is 2 * 60 + 30 = 150.
  const halves = HALF_HOURS.exec(norm);
  if (halves) return exactly(amountValue(halves[1] ?? '1') * 60 + 30, halves[0]);
  const hours = HOURS.exec(norm);
  // «Через час 20 мин» has no amount of hours, so it is 1 * 60 + 20 = 80 minutes.
  if (hours) return exactly(amountValue(hours[1] ?? '1') * 60 + Number(hours[2] ?? 0), hours[0]);
  const minutes = MINUTES.exec(norm);
  if (minutes) return exactly(amountValue(minutes[1] ?? ''), minutes[0]);
  const about = ROUGHLY.exec(norm);
  if (about) {
    // The unit is in the first group for «минут через 20» and in the second for «через часа два».
    const isMinutes = (about[1] ?? about[2]) === 'минут';
    return exactly(amountValue(about[3] ?? '') * (isMinutes ? 1 : 60), about[0]);
  }
  const one = ONE_OFFSET.exec(norm);
  if (!one) return null;
  const [text, length = ''] = one;
  // «Полтора часа» is 90 minutes; what remains are the forms of half an hour.
  return exactly(length === 'минуту' ? 1 : length.startsWith('полт') ? 90 : 30, text);
}

/**
 * The days stay 0 even if the offset runs past midnight, as exactMs carries the whole distance.
 */
const exactly = (minutes: number, text: string): DateMatch => ({
  kind: 'shift',
  days: 0,
  exactMs: minutes * MS_PER_MINUTE,
  text,
});
