import { WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import { splitErrands } from '@/contracts/rules/phrase/errands';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { splitVisits } from '@/contracts/rules/phrase/visits';
import { splitReminder } from '@/contracts/rules/phrase/when/askedReminder';
import { readDayOfPhrase } from '@/contracts/rules/phrase/when/datedPhrase';
import { calledIn, type Heard, whenIn } from '../words/heard';
import { plansIn } from './lines';
import { assignedIn } from './readRecord';

const PART = /,?\s+а ещ[её]\s+/i;
const COMMA = '\\s*,\\s*(?:[аи]\\s+)?|\\s+[аи]\\s+';
const DAY = `(?:(?:во?|по)\\s)?(?:сегодня|завтра|послезавтра|${WEEKDAY})(?![а-яё])`;
const BEGINS_WITH_DAY = new RegExp(`^${DAY}`);
const ENDS_WITH_DAY = new RegExp(`(?<![а-я])${WEEKDAY}$`);
const SEVERAL_DAYS = new RegExp(`(?<![а-я])${WEEKDAY}(?![а-я]).*\\s${WEEKDAY}(?![а-я])`);

// Commas are often left out. Then the day shows where the next part begins: «сегодня врач завтра
// школа», or the hour shows where one ends: «Лёва к врачу в чт в 9 Ася в пт в 11».
const DAYS_FIRST = new RegExp(
  `(${COMMA}|(?<!\\s(?:или|не|во?|на|по|до|к|с|про|за))\\s+(?=${DAY}))`,
  'i',
);
const DAYS_LAST = new RegExp(`(${COMMA}|(?<=[вк]\\s\\d{1,2}|[:.]\\d\\d)\\s+(?=[а-яё]))`, 'i');

const NEXT_NAME = /(?:,|\sи)\s+(?=[а-яё]+:\s)/i;

/** «Миша: уроки за 2 звезды, Даша: посуда за 3 звезды» */
function byChild(part: string, heard: Heard): string[] {
  const tasks = part.split(NEXT_NAME);
  return tasks.every((task) => assignedIn(task, heard)) ? tasks : [part];
}

/** The parts of a message that become records of their own. */
export const partsOf = (text: string, heard: Heard): string[] =>
  (splitErrands(text, calledIn(heard)) ?? plansIn(text, heard).flatMap((one) => one.split(PART)))
    .filter(Boolean)
    .flatMap((part) => splitVisits(part, calledIn(heard)) ?? part)
    .flatMap((part) => byChild(part, heard))
    .flatMap((part) => {
      // «Сдать отчёт в пятницу, напомни в четверг» is one record.
      const record = splitReminder(part, heard)?.rest ?? part;
      return readDayOfPhrase(record, heard) === 'unclear' ? apart(part, heard) : part;
    });

/** «Врач завтра в 10 и собрание в пятницу в 18»: each part has a day of its own. */
function apart(said: string, heard: Heard): string[] {
  const parts: string[] = [];
  const isDayFirst = BEGINS_WITH_DAY.test(normalizePhrase(said));
  const pieces = said.split(isDayFirst ? DAYS_FIRST : DAYS_LAST);
  for (let at = 0; at < pieces.length; at += 2) {
    const piece = pieces[at] ?? '';
    const last = parts.pop();
    if (last === undefined) parts.push(piece);
    else if (!isDayList(last, piece) && isDated(last, heard) && isDated(piece, heard)) {
      parts.push(last, piece);
    } else parts.push(`${last}${pieces[at - 1]}${piece}`);
  }
  return parts.every((part) => isDated(part, heard)) ? parts : [said];
}

/** «по вторникам и четвергам в 18» */
const isDayList = (before: string, after: string) =>
  ENDS_WITH_DAY.test(normalizePhrase(before)) && BEGINS_WITH_DAY.test(normalizePhrase(after));

function isDated(part: string, heard: Heard): boolean {
  const read = readDayOfPhrase(part, heard);
  if (!read || read === 'unclear' || !(read.title || read.time)) return false;
  if (read.repeat) return true;
  return Boolean(whenIn(part, heard)?.hasDate) && !SEVERAL_DAYS.test(normalizePhrase(part));
}
