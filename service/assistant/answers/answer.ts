/*
 * Turns a question from the chat into a reply, or returns null when the message isn't one to
 * answer here. The message is cut to its question and merged with the last one, then its days and
 * subject are read, and a chain of early returns tries a day count, remembered facts and the
 * lookup. The order matters: later steps rely on earlier ones having ruled out their cases.
 * Replies from tell, tellKnown and askWhichDays carry a memo of the normalized question, which
 * askedAgain needs to understand «а в пятницу».
 */
import { formatDate } from '@/contracts/rules/formats';
import { joinAnd } from '@/contracts/rules/joinAnd';
import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import { pluralRu } from '@/contracts/rules/plural';
import { MS_PER_DAY, nextDayStartOf } from '@/contracts/rules/zonedTime';
import type { Service } from '../../store/service';
import { type Heard, saying, whenIn } from '../words/heard';
import { notice, type Reply, sayList, sayText } from '../words/reply';
import { askedAgain } from './askedAgain';
import { daysAsked, namesUnreadDays } from './daysAsked';
import { ASKS_DAY, ASKS_WHEN, type Found, IS_FREE, isNamedIn, lookUp } from './lookUp';
import { tellUndated } from './openTasks';
import { dayPartIn, type Span } from './plans';
import { asksSomething, isAboutStranger, isQuestion, peopleAsked, subjectOf } from './questions';
import { recall } from './recalling';

const HORIZON_MS = 2 * 365 * MS_PER_DAY;

/** «код домофона» asks for it. With a value it would be a note. */
const KEYWORD =
  /^(?:код|пароль|размер|номер|адрес|(?:телефон|рецепт(?! (?:на|от|у|для) )|паспорт|снилс|полис|инн)\s)[^\d:—–-]+$/;
/** «Телефон в ремонт завтра» asks for nothing. */
const asksByKeyword = (heard: Heard) =>
  KEYWORD.test(heard.norm.replace(/^(?:(?:под)?скажи|покажи)(?:те)? /, '')) &&
  !wordsOf(heard.norm).some(isInfinitive) &&
  !whenIn(heard.text, heard);

/** «Кто свободен в среду? Надо Лизу забрать»: leaves out the reason. */
function withoutReason(heard: Heard): Heard {
  // Matches only when something follows the question mark: «Что завтра?» gives an empty string
  // here, and the whole message is then judged instead.
  const [question = ''] = /^[^?]+\?(?=\s)/.exec(heard.text) ?? [];
  const asked = saying(question, heard);
  return asksSomething(asked.norm) ? asked : heard;
}

const ABOUT_MEMORY = /помни(?:шь|те)|знае(?:шь|те)/;
const WHICH_DAYS =
  'Не понял, о каких днях речь. Назови день или числа, например: «Что с 3 по 8 января?»';

/**
 * «Что завтра?», «Когда стоматолог?», «Свободно в субботу?», «Какой размер обуви у Льва?», «а в
 * пятницу», «планы на завтра»
 */
export function answer(service: Service, message: Heard): Reply | null {
  const heard = askedAgain(service, withoutReason(message));
  const { norm, now, messageId } = heard;
  const subject = subjectOf(heard);
  // «А в пятницу» has no question word, so the «а» alone lets it past the question check. With a
  // subject it must pass that check like other messages.
  const isFollowUp = norm.startsWith('а ') && !subject;
  if (!isFollowUp && !asksByKeyword(heard) && !isQuestion(heard)) return null;

  const days = daysAsked(heard);
  // Only the start of the span is compared, so days that begin within 730 days but end later are
  // still looked up.
  if (days && days.from > now.getTime() + HORIZON_MS) {
    return notice(heard, { reason: 'query_horizon_capped' });
  }
  if (days && !subject && COUNTS_DAYS.test(norm)) return sayText(messageId, daysLeft(days, norm));
  const isRecalled = !days && (subject !== '' || ABOUT_MEMORY.test(norm));
  const known = isRecalled ? recall(service, heard, subject) : null;
  // An exact fact ends the search here, unless the question asks when: then the calendar is tried
  // before the fact is told.
  if (known?.isExact && !ASKS_WHEN.test(norm)) return tellKnown(heard, known.facts);
  // «Свободна ли я на каникулах?» mustn't be answered with the free time of other days.
  const isUnread = !days && namesUnreadDays(norm);
  // With a subject the search by name can still succeed, so asking back is put off until it has
  // found nothing.
  if (isUnread && (!subject || IS_FREE.test(norm))) return askWhichDays(heard);

  const found = lookUp(service, heard, days, subject);
  if (known?.isExact && !ASKS_DAY.test(norm) && !isNamedIn(found.events ?? [], subject)) {
    return tellKnown(heard, known.facts);
  }
  if (found.kind !== 'SEARCH') {
    const first = isAboutStranger(heard, subject) ? ABOUT_ALL : undefined;
    return { ...tell(heard, found, days), first };
  }
  if (found.events?.length) return tell(heard, found, days);
  if (known) return tellKnown(heard, known.facts);
  if (isUnread) return askWhichDays(heard);
  // A bare keyword phrase that found nothing isn't reported as an empty search, since it may not
  // have been a question at all.
  if (asksByKeyword(heard) && !isQuestion(heard)) return null;
  return days
    ? tellOthers(service, heard, found, days)
    : (tellUndated(service, heard, subject) ?? tell(heard, found, days));
}

/** «Во сколько завтра рисование?» may mean «Изостудия». */
function tellOthers(service: Service, heard: Heard, found: Found, days: Span): Reply {
  // The empty subject drops the name but keeps the days, so the same time is searched for whatever
  // is recorded.
  const others = lookUp(service, heard, days, '');
  if (!others.events?.length) return tell(heard, found, days);
  const first = 'С таким названием не нашёл. Вот что записано на это время:';
  return { ...tell(heard, others, days), first };
}

const COUNTS_DAYS = /^сколько (?:осталось )?(?:дней |осталось )+до /;

/** «Сколько дней до нового года?» */
function daysLeft({ from, to }: Span, norm: string): string {
  // The last day counts only if it is the one before what is waited for.
  const isDayBefore = /до (?:нового года|лета)/.test(norm);
  // The end of a span is exclusive. Five days give 4, or 5 before «лета»; rounding absorbs an hour
  // lost to a clock change, as 4.96 becomes 5.
  const count = Math.round((to - from) / MS_PER_DAY) - (isDayBefore ? 0 : 1);
  return `${pluralRu(count, 'Остался', 'Осталось', 'Осталось')} ${count} ${pluralRu(count, 'день', 'дня', 'дней')}.`;
}

const ABOUT_ALL = 'Не понял, о ком речь, поэтому отвечаю про всех.';

const tellKnown = ({ messageId, norm }: Heard, facts: string[]): Reply => ({
  ...sayList(messageId, facts),
  memo: { asked: norm },
});

const askWhichDays = ({ messageId, norm }: Heard): Reply => ({
  ...sayText(messageId, WHICH_DAYS),
  memo: { asked: norm, isUnread: true },
});

function tell(heard: Heard, found: Found, days: Span | null): Reply {
  const { messageId, norm, timeZone } = heard;
  const memo = { asked: norm };
  const isEmpty = found.kind === 'LIST' && found.events?.length === 0;
  const none = isEmpty && days ? nothingOn(days, heard) : null;
  if (none) return { ...sayText(messageId, none), memo };
  const empty = { messageId, timezone: timeZone, events: [], slots: [], notes: [] };
  // The empty arrays are spread first, so whatever the lookup did find replaces them.
  return { delivery: { type: 'answer', payload: { ...empty, ...found } }, memo };
}

/**
 * «Лёва: 4 марта записей нет.» The app's own words for an empty answer, «календарь свободен», fit
 * only a question about a day of the whole family.
 */
function nothingOn({ from, to }: Span, heard: Heard): string | null {
  const { me, norm, timeZone } = heard;
  const people = peopleAsked(heard);
  const kind = norm.includes('задач') ? 'задач' : 'записей';
  // Compared with the zone's next midnight rather than 24 hours, so a day with a clock change
  // still counts as one.
  const isOneDay = nextDayStartOf(from, timeZone).getTime() === to;
  if (isOneDay && people.length === 0 && kind === 'записей') return null;
  // One millisecond before the exclusive end lies in the last day: if the span ends as 9 January
  // begins, the text says 8 января.
  const [first, last] = [from, to - 1].map((moment) => formatDate(moment, timeZone));
  const period = isOneDay ? first : `с ${first} по ${last}`;
  const told = `${period}${dayPartIn(norm) ? ' в это время' : ''} ${kind} нет.`;
  if (people.length === 1 && people[0] === me) return `У тебя ${told}`;
  const names = joinAnd(people.map(({ profile }) => profile.displayName));
  return names ? `${names}: ${told}` : told[0]?.toUpperCase() + told.slice(1);
}
