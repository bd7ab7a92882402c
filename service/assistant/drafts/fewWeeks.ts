import { WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import {
  AMOUNT,
  amountValue,
  normalizePhrase,
  wholeWords,
} from '@/contracts/rules/phrase/language/words';

const EVERY_FEW_WEEKS = wholeWords(
  // «каждую вторую среду», but not «каждую вторую среду месяца»
  `(?<=кажд[а-я]{2} )(втор|трет|четверт)[а-я]{2,3}(?= ${WEEKDAY}(?![а-я]| месяц))|` +
    `(?:раз в|кажд[а-я]{2}) (?:(${AMOUNT})|(втор|трет)[а-я]{2,3}) недел[а-я]+|` +
    '(через) неделю(?= по )',
);
const WEEKS = new Map([
  ['втор', 2],
  ['трет', 3],
  ['четверт', 4],
  ['через', 2],
]);
const MOST_WEEKS = 4;

/** «Хор каждую вторую среду», «хор раз в 2 недели по средам» → «хор каждую среду», every 2 weeks */
export function splitFewWeeks(said: string): { text: string; intervalWeeks?: number } {
  const found = EVERY_FEW_WEEKS.exec(normalizePhrase(said));
  const [piece = '', ...counts] = found ?? [];
  const count = counts.find(Boolean) ?? '';
  const intervalWeeks = WEEKS.get(count) ?? amountValue(count);
  if (!found || intervalWeeks < 2 || intervalWeeks > MOST_WEEKS) return { text: said };
  const text = said.slice(0, found.index) + said.slice(found.index + piece.length);
  return { text, intervalWeeks };
}
