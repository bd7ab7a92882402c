import { MONTH } from './day/dayWords';
import { WEEKDAY } from './day/weekdays';

const DAY = `(?:сегодня|завтра|послезавтра|${WEEKDAY}|недел[юе]|выходны[ех]|\\d{1,2} ${MONTH}|месяц)`;
const PLANS = new RegExp(
  `^(?:а )?(?:(?:мои|наши) )?(?:планы|дела|расписание) (?:(?:на|во?) )?(?:эт[а-я]+ |следующ[а-я]+ )?${DAY}[^а-я]*$`,
);

/** «Планы завтра», «дела на субботу», but not «планы на субботу обсудить» */
export const asksForPlans = (norm: string): boolean => PLANS.test(norm);
