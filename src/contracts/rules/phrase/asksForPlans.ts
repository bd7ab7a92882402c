import { MONTH } from './day/dayWords';
import { WEEKDAY } from './day/weekdays';
import { isRequest } from './language/requests';
import { isInfinitive } from './language/title';
import { wordsOf } from './language/words';

const OPENING =
  '(?:(?:напомни|подскажи|скажи)(?:те)?(?: мне| нам)?|тамиро|привет|доброе утро|добрый (?:день|вечер)),? ';
/** «планы Лизы на завтра», but not «планы обсудить завтра» */
const WHOSE = '(?: (?:у )?[а-я]{3,}(?<!ть|чь))?';
const DAY = `(?:сегодня|завтра|послезавтра|${WEEKDAY}|недел[юеи]|выходны[ехм]|месяц[ае]?|\\d{1,2}(?:-?го| числа| ${MONTH})?)`;
/** «на следующей неделе», «со вторника по четверг», «через три дня», «завтра утром» */
const WHEN =
  `(?: (?:(?:на|во?|со?|до|по|и|через|конца|эт[а-я]+|следующ[а-я]+|ближайш[а-я]+) )*${DAY}|` +
  ' (?:через|ближайшие) [а-я]+ (?:дня|дней)| утром| днем| вечером)+';
const PLANS = new RegExp(
  `^(?:${OPENING})?((?:(?:мои|наши) )?(?:(?:планы?|дела|задачи|события|расписание|напоминания|кружки|секции|тренировки)${WHOSE}|что(?: там)?(?: у [а-я]+)?)${WHEN}(?: у [а-я]+)?[^а-я]*)$`,
);

/** The question in «планы завтра», «дела на субботу», «напомни, что у нас в среду» */
export const plansAskedIn = (norm: string): string | null => PLANS.exec(norm)?.[1] ?? null;

/** «планы на субботу», but not «планы на субботу обсудить» */
export const asksForPlans = (norm: string): boolean => plansAskedIn(norm) !== null;

const PLANS_OF = /^(?:планы?|дела|задачи|расписание) (?:у )?([а-я]+)[^а-я]*$/;

/** The name in «расписание Лёвы», which asks for his plans. «Расписание звонков» doesn't. */
export const whosePlans = (norm: string): string | undefined => PLANS_OF.exec(norm)?.[1];

const SAYS_FREE = /^(?:[а-я]+ ){0,2}свобод(?:ен|н[аоы])[^а-я\d]*$/;
const ASKS =
  /^(?:а )?(?:у (?:(?!что)[а-я]+ )?|(?:мы|я|мне) )?(?:есть )?(?:планы(?=[^а-я\d]*$)|(?:что|чего|кто|куда|чем|когда|во сколько|какие)(?![а-я]|[ -]то(?![а-я])))/;

/**
 * Whether the words beside a day ask for plans: «вторник что у нас», «я завтра свободна», but not
 * «завтра что-нибудь испечь» or «кто-нибудь, забери Лизу».
 */
export const asksBesideDay = (rest: string): boolean =>
  SAYS_FREE.test(rest) ||
  (ASKS.test(rest) && !wordsOf(rest).some((word) => isInfinitive(word) || isRequest(word)));

/** «Утренник отменили или нет», but not «решить, едем или нет» */
export const OR_NOT = /^(?!.*(?:ть|ти|чь)(?:ся)?[\s,])(.+?),?\sили нет[^а-яё\d]*$/i;
