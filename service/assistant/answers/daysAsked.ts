import { MONTH } from '@/contracts/rules/phrase/day/dayWords';
import { parseWhenPeriod } from '@/contracts/rules/phrase/day/period';
import { addWallMonths } from '@/contracts/rules/phrase/day/shift';
import { SOMEWHEN, speaksOfUnreadDay } from '@/contracts/rules/phrase/day/unreadDay';
import { ANY_WEEKDAY, WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import { AMOUNT, amountValue, wholeWords } from '@/contracts/rules/phrase/language/words';
import { addWallDays, daysBetween, getZonedParts, mondayFirst } from '@/contracts/rules/zonedTime';
import { type Heard, whenIn } from '../words/heard';
import {
  type Asked,
  type Days,
  dayNamed,
  daysNamed,
  daysOn,
  isBefore,
  MONTH_NAME,
  monthNamed,
  SATURDAY,
} from './daysNamed';
import { dayPartIn, daysFrom, type Span } from './plans';

// Which days a question means: «до пятницы», «с 3 по 8 января», «на выходных».

/** Returns the days, and the words that named them. */
type Form = (asked: Asked) => (Days & { said: string[] }) | null;

/** «Что было в среду?» means the Wednesday that is over. */
export const IS_OVER = wholeWords('(?:был|делал|ходил|ездил)[аио]?');

const DAY =
  `(?:позавчера|вчера|сегодня|завтра|послезавтра|(?:[а-я]+(?:ую|ий|ые|их) )?(?:${WEEKDAY}|выходн[а-я]+)|` +
  `\\d{1,2}-?го|\\d{1,2} (?:числа|${MONTH})|\\d{1,2}\\.\\d\\d|${MONTH_NAME})(?![а-я])`;
/** «среду и в пятницу», «завтра или в субботу» */
const PAIR = new RegExp(`^${DAY} (?:и|или) (?:во? )?${DAY}$`);
const JOINT = '(?:\\s?[-–—]\\s?| (?:по|до|и|или) (?:во? )?|, (?:во? )?)';
/** In «с 3 до 5» and «с 3 по 5 часов» the numbers are hours. */
const LAST_NUMBER = '(?<= по )\\d{1,2}(?![\\d:.]| час| утра| вечера)';

/** «С пятницы» and «после пятницы» have no last day. */
const DAYS_AFTER = 30;

/** The first form that fits wins. */
const FORMS: Form[] = [
  // «с 3 по 8 января», «сегодня и завтра», «пт–вс»
  form(`(${DAY}|\\d{1,2})(?:${JOINT}(${DAY}|${LAST_NUMBER}))+`, (match, asked) =>
    PAIR.test(match[0]) ? twoDays(match, asked) : fromTo(match, asked),
  ),
  // Even on a Sunday, «до выходных» means the next ones, and «после выходных» the week that comes.
  form('до (?:этих )?выходных', (_, { today }) => ({
    first: today,
    last: addWallDays(today, SATURDAY - today.weekday || 7),
  })),
  form('после (?:этих )?выходных', (_, { today }) =>
    daysOn(addWallDays(today, 7 - mondayFirst(today.weekday)), DAYS_AFTER),
  ),
  // «до пятницы», «до конца недели»
  form(`до (?:конца (?:эт[а-я]+ )?[а-я]+|нового года|лета|${DAY})`, ([until = ''], asked) => {
    const end = daysNamed(until, asked);
    return end && { first: asked.today, last: end.first };
  }),
  // «после пятницы»
  form(`после (${DAY})`, ([, before = ''], asked) => {
    const end = daysNamed(before, asked);
    return end && daysOn(addWallDays(end.last, 1), DAYS_AFTER);
  }),
  // «с понедельника»
  form(`со? (${DAY})`, ([, since = ''], asked) => {
    const start = daysNamed(since, asked);
    return start && daysOn(start.first, DAYS_AFTER);
  }),
  // «в субботу на следующей неделе», «на выходных», «завтра»
  (asked) => {
    const days = dayNamed(asked.norm, asked);
    return days && { ...days, said: whenIn(asked.norm, asked.heard)?.fragments ?? [] };
  },
  // «в ближайшие три дня», «в ближайшее время», «на днях»
  form(
    `ближайш[а-я]+ (?:(?:(${AMOUNT})|пару) )?(дн|недел|врем)[а-я]+|на (?:этих )?днях`,
    ([, amount, unit], { today }) =>
      daysOn(today, amount ? amountValue(amount) * (unit === 'дн' ? 1 : 7) : 7),
  ),
  // «на следующей неделе», «в этом месяце»
  ({ norm, heard }) => {
    const period = parseWhenPeriod(norm, heard);
    if (!period) return null;
    const dayOf = (moment: Date) => getZonedParts(moment, heard.timeZone);
    return {
      first: dayOf(period.from),
      last: addWallDays(dayOf(period.to), -1),
      said: [period.text],
    };
  },
  form('(?:на|за) (?:эт(?:ой|у) )?недел[юе]', (_, { today, isOver }) => {
    const monday = addWallDays(today, -mondayFirst(today.weekday));
    // At the weekend, «что на неделе?» means the week that comes.
    const isEnding = !isOver && mondayFirst(today.weekday) > 4;
    return daysOn(monday, isEnding ? 13 : 6);
  }),
  // «в апреле»
  form(`(?:в|на|за) (${MONTH_NAME})`, ([, month = ''], asked) => monthNamed(month, asked)),
  // «утром»: today or, if the morning is over, tomorrow
  ({ norm, heard, today }) => {
    if (!dayPartIn(norm)) return null;
    const when = whenIn(norm, heard);
    const day = when ? getZonedParts(when.startsAt, heard.timeZone) : today;
    return { ...daysOn(day, 0), said: when?.fragments ?? [] };
  },
];

function form(words: string, read: (match: RegExpExecArray, asked: Asked) => Days | null): Form {
  const pattern = new RegExp(`(?<![а-я\\d.:])(?:${words})(?![а-я])`);
  return (asked) => {
    const match = pattern.exec(asked.norm);
    const days = match && read(match, asked);
    return days && { ...days, said: [match[0]] };
  };
}

function fromTo([, from = '', to = '']: RegExpExecArray, asked: Asked): Days | null {
  const end = daysNamed(/^\d+$/.test(to) ? `${to} числа` : to, asked);
  if (!end) return null;
  const { last } = end;
  if (/^\d+$/.test(from)) {
    const first = { ...last, day: Number(from) };
    return { first: isBefore(last, first) ? addWallMonths(first, -1) : first, last };
  }
  const first = daysNamed(from, asked)?.first;
  if (!first) return null;
  if (!isBefore(last, first)) return { first, last };
  // Asked on Tuesday, «с субботы по вторник» ends next week. «С 30 декабря по 8 января», asked on
  // 2 January, has begun.
  return ANY_WEEKDAY.test(to)
    ? { first, last: addWallDays(last, 7) }
    : { first: addWallMonths(first, -12), last };
}

/** Asked on Thursday, «в среду и в пятницу» begins with Friday. */
function twoDays([, one = '', other = '']: RegExpExecArray, asked: Asked): Days | null {
  const [first, last] = [one, other]
    .flatMap((day) => daysNamed(day, asked) ?? [])
    .sort((a, b) => daysBetween(b.first, a.first));
  if (!first || !last) return null;
  const between = { first: addWallDays(first.last, 1), last: addWallDays(last.first, -1) };
  return { first: first.first, last: last.last, between };
}

const spanOf = ({ first, last }: Days, heard: Heard): Span =>
  daysFrom(first, daysBetween(first, last) + 1, heard);

/** The days that a question names, if it names any: from today on, unless it asks for the past. */
export function daysAsked(heard: Heard): (Span & { said: string[] }) | null {
  const { norm, now, timeZone } = heard;
  const today = getZonedParts(now, timeZone);
  const isOver = IS_OVER.test(norm);
  const asked = { heard, norm, today, isOver };
  for (const read of FORMS) {
    const days = read(asked);
    if (!days) continue;
    const { first, last, between, said } = days;
    const hasBegun = !isBefore(last, today) && !isBefore(today, first);
    const from = hasBegun && !isOver ? today : first;
    const until = hasBegun && isOver ? today : last;
    if (isBefore(until, from)) return null;
    const except = between && spanOf(between, heard);
    return { ...spanOf({ first: from, last: until }, heard), except, said };
  }
  return null;
}

/** «на каникулах», «в питницу»: days that can't be read */
export const namesUnreadDays = (norm: string): boolean =>
  SOMEWHEN.test(norm) || speaksOfUnreadDay(norm, { hasDate: false, hasTime: true });
