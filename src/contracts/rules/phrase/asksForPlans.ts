import { MONTH } from './day/dayWords';
import { WEEKDAY } from './day/weekdays';

const OPENING =
  '(?:(?:напомни|подскажи|скажи)(?:те)?(?: мне| нам)?|тамиро|привет|доброе утро|добрый (?:день|вечер)),? ';
const WHICH = '(?:эт[а-я]+ |следующ[а-я]+ )?';
// «планы Лизы на завтра», but not «планы обсудить завтра»
const WHOSE = '(?: (?:у )?[а-я]{3,}(?<!ть|чь))?';
const DAY = `(?:сегодня|завтра|послезавтра|${WEEKDAY}|недел[юе]|выходны[ех]|\\d{1,2} ${MONTH}|месяц)`;
const PLANS = new RegExp(
  `^(?:${OPENING})?((?:(?:мои|наши) )?(?:(?:планы?|дела|расписание)${WHOSE}|что(?: там)?(?: у [а-я]+)?) (?:(?:на|во?) )?${WHICH}${DAY}(?: утром| днем| вечером)?[^а-я]*)$`,
);

/** The question in «планы завтра», «дела на субботу», «напомни, что у нас в среду» */
export const plansAskedIn = (norm: string): string | null => PLANS.exec(norm)?.[1] ?? null;

/** Not so «планы на субботу обсудить» */
export const asksForPlans = (norm: string): boolean => plansAskedIn(norm) !== null;
