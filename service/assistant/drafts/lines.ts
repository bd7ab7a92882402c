import { isAppointment } from '@/contracts/rules/phrase/language/appointments';
import { soundsLikeTask } from '@/contracts/rules/phrase/language/title';
import { HEADING_WORDS, isDetail, linesOf, tellsWhen } from '@/contracts/rules/phrase/lines';
import { isShoppingList } from '@/contracts/rules/phrase/shopping/purchaseItems';
import { type Heard, peopleAlone, peopleIn, saying, whenIn, withoutWhen } from '../words/heard';

// A message of several lines is a list of plans, with headings such as «Завтра:» or «Лёва:», or one
// plan with its details.

/** What the lines below have in common. In a list, «магазин» is a plan of its own. */
type Heading = { day: string; person: string; isList: boolean };

const DECORATION = /(?:\p{Extended_Pictographic}|\uFE0F|[*!:])+/gu;

function headingOf(line: string, heard: Heard): Heading | null {
  const plain = line.replace(DECORATION, ' ');
  const said = plain.replace(HEADING_WORDS, ' ').replace(/\s+/g, ' ').trim();
  const when = whenIn(said, heard);
  // «16.10 в 14:20» is when a single plan begins.
  if (when?.hasTime && /\d/.test(said)) return null;
  const person = withoutWhen(said, heard);
  const isPerson = peopleAlone(heard, saying(person.replace(/^у\s/i, ''), heard).norm).length > 0;
  const isList = line.includes(':') || said !== plain.trim();
  // «Вторник Костя» says whose day it is.
  const isOne = Boolean(when) !== Boolean(person);
  if ((person && !isPerson) || !(isList || isOne)) return null;
  const isWhose = /расписание/i.test(line) && !/^у\s/i.test(person);
  return {
    day: when?.fragments.join(' ') ?? '',
    person: person && isWhose ? `у ${person}` : person,
    isList,
  };
}

function under({ day, person }: Heading, line: string, heard: Heard): string {
  const dated = day && !whenIn(line, heard)?.hasDate ? `${day} ${line}` : line;
  const isTask = soundsLikeTask(line) && !/^у\s/i.test(person);
  // «Костя:», «забрать Лизу»
  if (!person || (!isTask && peopleIn(saying(line, heard)).length > 0)) return dated;
  return `${person}${isTask ? ':' : ''} ${dated}`;
}

/** «Каникулы с 26 октября», «по 1 ноября» */
const GOES_ON = /^(?:по|до)\s\d/i;

/** Whether a line tells more about the plan above: «кабинет 214», «сбор в 9:00» */
function isMore(line: string, above: string, isList: boolean, heard: Heard): boolean {
  if (/^(?:заметка|задача|дело|событие)[\s:]/i.test(line)) return false;
  const [when, planned] = [whenIn(line, heard), whenIn(above, heard)];
  const what = withoutWhen(line, heard);
  const isTask = soundsLikeTask(line);
  // In a list, or with a day of its own, «взять полис» is something to do.
  if (isDetail(line) && (!isTask || (planned && !isList && !when?.hasDate))) return true;
  if (tellsWhen(line, heard) && (GOES_ON.test(line) || !(what && planned?.hasDate))) return true;
  if (/^купить\s/i.test(above) && isShoppingList(line)) return true;
  if (isList) return false;
  // «Собрание в пятницу», «явка обязательна»
  if (!(when || isTask) || !(planned || soundsLikeTask(above))) return true;
  // «В пятницу едем в театр», «сбор в 9:00»
  const isItsHour = when?.hasTime && !when.hasDate && planned?.hasDate && !planned.hasTime;
  return isItsHour === true && !isAppointment(what);
}

/** The plans in a message, each with the lines that tell more about it. */
export function plansIn(text: string, heard: Heard): string[] {
  const lines = linesOf(text);
  const plans: string[] = [];
  let heading: Heading = { day: '', person: '', isList: false };
  let above: string | null = null;
  for (const [at, line] of lines.entries()) {
    const next = at < lines.length - 1 ? headingOf(line, heard) : null;
    // «Забрать посылку», «завтра», or «танцы в среду», «Лиза»
    const isOfPlan =
      above && !next?.isList && (next?.person || (!heading.day && !whenIn(above, heard)));
    if (next && !isOfPlan) {
      heading = { ...next, day: next.day || heading.day, person: next.person || heading.person };
      above = null;
    } else if (above !== null && isMore(line, above, heading.isList, heard)) {
      const last = plans.pop() ?? '';
      const isJoined = /[.,:;!?]$/.test(last) || GOES_ON.test(line);
      plans.push(`${last}${isJoined ? '' : ','} ${line}`);
      above = `${above} ${line}`;
    } else {
      // «8:30 русский», «9:25 математика»: the first hour tells which Monday is meant.
      const isNextHour = above !== null && /^\d/.test(line) && whenIn(line, heard)?.hasTime;
      plans.push(under(isNextHour ? { ...heading, day: '' } : heading, line, heard));
      above = line;
    }
  }
  return plans.length > 0 ? plans : [text];
}
