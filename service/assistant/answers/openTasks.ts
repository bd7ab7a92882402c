/*
 * Answers questions about tasks in text. tellTasks tries the kinds of question in turn: what was
 * done, then what is open or overdue, and last whether one particular task is done. tellUndated is
 * a separate way in, for tasks that have no day to show on the calendar. The answers draw on
 * tasksFor, so they keep to what the asker can see, and a null means that the question is left to
 * another answer.
 */
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { isRecordOf } from '@/contracts/rules/isRecordOf';
import { joinAnd } from '@/contracts/rules/joinAnd';
import { whosePlans } from '@/contracts/rules/phrase/asksForPlans';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import { MS_PER_DAY, nextDayStartOf } from '@/contracts/rules/zonedTime';
import { AWAITS_CHECK } from '@/contracts/starWording';
import { dayAndClockOf, tickOf } from '../../messages/recordLines';
import type { EventRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { type Heard, isMember } from '../words/heard';
import { likeness } from '../words/likeness';
import { type Reply, sayList, sayText } from '../words/reply';
import { isReportOf, isSameWord } from '../words/sameWord';
import { askedAgain } from './askedAgain';
import { daysAsked } from './daysAsked';
import { recordsFor } from './plans';
import { peopleAsked, subjectOf } from './questions';

const ASKED =
  /^(?:покажи |как(?:ие|ая) |что |сколько ).*(?:задач|(?:надо|нужно|осталось|долж[а-я]+) сделать|не (?:сделан|сделал|успел))|^(?:(?:список |мои )?(?:дел|дела|задач|задачи)|что (?:осталось|(?:мне |нам )?делать))[^а-я]*$/;
/** «У Лизы какие задачи» */
const OF_WHOM = /^у [а-я]+ (?=как|что|сколько)/;
const ASKED_LATE = /^(?:что|какие|есть|покажи|сколько) .*просрочен/;
/**
 * «Что не сделано?» is kept out by the lookbehind, so that it falls to ASKED and lists open tasks.
 */
const ASKED_DONE = /^(?:покажи )?(?:что|какие) .*(?<!не )сдела(?:л[аи]?|н[оаы])(?![а-я])/;
const DONE_LATELY_MS = 7 * MS_PER_DAY;

/**
 * «Какие задачи у папы?», «что просрочено?», «кружок оплатили?» Answered as text, because a calendar
 * answer can't contain tasks without a day.
 */
export function tellTasks(service: Service, message: Heard): Reply | null {
  const heard = askedAgain(service, message);
  const { me, messageId, timeZone } = heard;
  // ASKED is anchored to the start, so «у Лизы какие задачи» must lose its first words to match.
  // The name stays in heard, where peopleAsked still finds it.
  const norm = heard.norm.replace(OF_WHOM, '');
  // Goes before ASKED, which would also match «какие задачи сделаны» and list the open ones.
  if (ASKED_DONE.test(norm)) return tellDone(service, heard);
  const isLate = ASKED_LATE.test(norm);
  // «Задачи Лёвы»
  const isTheirs = norm.startsWith('задачи') && isMember(whosePlans(norm) ?? '', heard);
  const isAsked = isLate || isTheirs || ASKED.test(norm);
  // «Какие задачи на завтра?» is answered from the calendar.
  if (!isAsked || daysAsked(heard)) return tellWhetherDone(service, heard);
  const tasks = tasksAsked(service, heard)
    .filter((row) => !tickOf(row, me).done && (!isLate || isOverdue(row, heard)))
    .map((row) => [lineOf(row, timeZone), awaitsCheck(row) ? AWAITS_CHECK : []].flat().join(', '));
  const none = isLate ? 'Просроченных дел нет.' : 'Открытых задач нет.';
  const told = tasks.length > 0 ? sayList(messageId, tasks) : sayText(messageId, none);
  // Keeps the wording for a follow-up: «а у Лизы?» after «Какие задачи у папы?» asks for her
  // tasks.
  return { ...told, memo: { asked: heard.norm } };
}

/**
 * In the order of recordsFor: earliest first, undated last. tellWhetherDone depends on it.
 */
const tasksFor = (service: Service, { me }: Heard) =>
  recordsFor(service, me).filter(({ recordType }) => recordType === 'TASK');

function tasksAsked(service: Service, heard: Heard) {
  const asked = peopleAsked(heard).map(({ id }) => id);
  return tasksFor(service, heard).filter(
    (row) => asked.length === 0 || asked.some((id) => isRecordOf(id, row)),
  );
}

/** «Что сделали сегодня?» */
function tellDone(service: Service, heard: Heard): Reply {
  const now = heard.now.getTime();
  // The end is exclusive, so now + 1 lets in a task completed this very millisecond.
  const { from, to } = daysAsked(heard) ?? { from: now - DONE_LATELY_MS, to: now + 1 };
  const done = tasksAsked(service, heard)
    .filter(
      ({ completedAt }) =>
        completedAt && Date.parse(completedAt) >= from && Date.parse(completedAt) < to,
    )
    .map(({ title }) => title);
  if (done.length === 0) return sayText(heard.messageId, 'За это время ничего не отмечено.');
  return sayList(heard.messageId, done, (titles) => `Сделано: ${joinAnd(titles)}.`);
}

/**
 * Without a day the inner list is empty and flat() drops it, which leaves the bare title with no
 * dash.
 */
const lineOf = (row: EventRow, zone: string) =>
  [row.title, dayAndClockOf(row, zone) ?? []].flat().join(' — ');

/** «Когда поменять резину?»: the calendar doesn't have tasks without a day. */
export function tellUndated(service: Service, heard: Heard, subject: string): Reply | null {
  const named = tasksFor(service, heard)
    .filter(({ startsAt, completedAt }) => !startsAt && !completedAt)
    .filter(({ title }) => likeness(subject, title) >= 0.5)
    .map(({ title }) => `${title} — без срока`);
  return named.length > 0 ? sayList(heard.messageId, named) : null;
}

/** A task without an hour has until the end of its day. What a child has reported isn't overdue. */
function isOverdue(row: EventRow, { now, timeZone }: Heard) {
  const { startsAt, allDay } = row;
  if (startsAt === null || awaitsCheck(row)) return false;
  // A task for the whole of 3 March becomes overdue as 4 March begins, one at 12:00 at 12:00
  // sharp.
  return (allDay ? nextDayStartOf(startsAt, timeZone) : new Date(startsAt)) <= now;
}

/** «Костя оплатил кружок?», «билеты купили?» */
function tellWhetherDone(service: Service, heard: Heard): Reply | null {
  const { norm, messageId, now, timeZone } = heard;
  if (!norm.endsWith('?')) return null;
  const said = subjectOf(heard).split(' ');
  // Each word must be accounted for: in «кружок оплатили» the verb reports «Оплатить» and the noun
  // is in the title. A single word is too little to tell which task is meant.
  const isMeant = ({ title }: EventRow) => {
    const words = wordsOf(title);
    const isDoing = (word: string) => words.some((its) => isReportOf(word, its));
    return (
      said.length > 1 &&
      said.some(isDoing) &&
      said.every((word) => isDoing(word) || words.some((its) => isSameWord(word, its)))
    );
  };
  const meant = tasksFor(service, heard).filter(isMeant);
  // Of a repeating task, today's turn.
  const tomorrow = nextDayStartOf(now, timeZone);
  // With turns on 3, 4 and 5 March, the 4th brings up its own, the last to start before tomorrow.
  // If all are later or undated, the first is taken.
  const task =
    meant.findLast(({ startsAt }) => startsAt && new Date(startsAt) < tomorrow) ?? meant[0];
  if (!task) return null;
  const isDone = task.completedAt
    ? 'Сделано'
    : task.checkRequestedAt
      ? 'Ждёт проверки'
      : 'Ещё не сделано';
  return sayText(messageId, `${isDone}: ${lineOf(task, timeZone)}`);
}
