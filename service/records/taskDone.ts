/*
 * Completes and reopens tasks, with what follows from it: stars, the next turn of a repeating
 * task, and the question to the adults. A child's tick on a task whose stars need a check only
 * stores a report and asks the adults. A later tick by an adult completes it, counted from the
 * time of the report. Reopening undoes these steps and closes a question that is still waiting.
 */
import { isResting, RESTS_TODAY } from '@/contracts/rules/isResting';
import { isTurnAhead } from '@/contracts/rules/isTurnAhead';
import { missedDay } from '@/contracts/rules/missedDay';
import { nextDayStartOf } from '@/contracts/rules/zonedTime';
import { checkQuestionText } from '@/contracts/starWording';
import { adultsOf } from '../members/relatives';
import { heading, tell } from '../messages/chatBook';
import { closeDecided } from '../messages/decisions';
import { payForTask, takeStarsBack } from '../rewards/stars';
import { Refusal } from '../store/refusal';
import type { EventRow, MemberRow } from '../store/rows';
import type { Service } from '../store/service';
import { bringNext, isOver, takeNextBack } from './turns';

/** Ticks or reopens a task. If its stars need a check, a child's tick only asks an adult for it. */
export function setDone(service: Service, me: MemberRow, row: EventRow, done: boolean): EventRow {
  // Stands before the choice, so an event can be neither ticked nor reopened.
  if (row.recordType !== 'TASK') throw new Refusal(400, 'Отметить можно только дело');
  return done ? complete(service, me, row) : reopen(service, me, row);
}

/** Whether this member's tick only asks an adult for a check. */
export const needsCheckOf = ({ profile }: MemberRow, { rewardStars, needsCheck }: EventRow) =>
  profile.role === 'CHILD' && Boolean(rewardStars && needsCheck);

/**
 * Clears both the completion and the report. `complete` spreads it before setting `completedAt`,
 * which would otherwise end up null.
 */
const OPEN = { completedAt: null, checkRequestedAt: null, checkRequestedById: null };

function complete(service: Service, me: MemberRow, row: EventRow): EventRow {
  const { store, now } = service;
  // A repeated tick changes nothing, so stars are paid and the next turn is created once.
  if (row.completedAt) return row;
  // These limits hold for a child's first tick. Once the task is reported, they were already
  // checked at that time.
  if (me.profile.role === 'CHILD' && !row.checkRequestedAt) {
    if (isTurnAhead(row, now(), row.timezone)) {
      throw new Refusal(403, 'Это дело на другой день — тогда его и отметишь');
    }
    if (isResting(row, now())) throw new Refusal(403, RESTS_TODAY);
  }
  const at = now().toISOString();
  if (needsCheckOf(me, row)) {
    // The adults' question carries the time of the report. A second tick must not make it outdated.
    if (row.checkRequestedAt) return row;
    // Built before the question is asked, because the buttons carry this `checkRequestedAt`.
    const reported = { ...row, checkRequestedAt: at, checkRequestedById: me.id, updatedAt: at };
    askForCheck(service, me, reported);
    return store.events.put(reported);
  }
  // The stars go to the child who reported the task, not to the adult who accepts it. If nobody
  // reported it, or that member is gone, they go to whoever ticks.
  const reporter = row.checkRequestedById ? store.members.get(row.checkRequestedById) : undefined;
  const completed = store.events.put({ ...row, ...OPEN, completedAt: at, updatedAt: at });
  payForTask(service, completed, reporter ?? me);
  // Reported on Monday at 21:00 and accepted on Tuesday at 08:00, a daily task counts as done on
  // Monday, so its next turn is Tuesday's and not Wednesday's.
  const doneAt = row.checkRequestedAt ?? at;
  bringNext(service, completed, doneAt);
  // An adult who ticks yesterday's turn doesn't mean today's.
  const isAlone = me.profile.role === 'ADULT' && isOver(service, row);
  const restsUntil = nextDayStartOf(doneAt, row.timezone).toISOString();
  // Only stars could be earned twice, so a task without them needs no rest.
  if (row.rewardStars && !isAlone) restBeside(service, row, restsUntil);
  // Takes `row`, not `completed`: there the report is already cleared, and `closeCheck` would
  // return without closing anything.
  closeCheck(service, row, 'Засчитано.');
  return completed;
}

function reopen(service: Service, me: MemberRow, row: EventRow): EventRow {
  // A report that still waits for its check can be withdrawn by a child, as `completedAt` is not
  // set yet.
  if (me.profile.role === 'CHILD' && row.completedAt) {
    if (needsCheckOf(me, row)) throw new Refusal(403, 'Засчитанное дело может вернуть взрослый');
    const isTheirs = row.authorId === me.id || row.participantIds.includes(me.id);
    if (!isTheirs) throw new Refusal(403, 'Вернуть дело может тот, кто его делал, или взрослый');
  }
  takeStarsBack(service, row);
  // The next turn goes only if it is untouched and this turn's day isn't over. Otherwise it stays,
  // and the line below lifts its rest.
  takeNextBack(service, row);
  restBeside(service, row, undefined);
  closeCheck(service, row, 'Не засчитано — дело снова открыто.');
  return service.store.events.put({ ...row, ...OPEN, updatedAt: service.now().toISOString() });
}

/**
 * Yesterday's turn of a chore may still be open beside today's. Whoever has washed up once can't tick
 * both on one day, or would earn the stars twice.
 */
function restBeside({ store }: Service, { id, followsId }: EventRow, restsUntil?: string) {
  // The neighbours on both sides: the turn this one follows, and those that follow it.
  const beside = [store.events.get(followsId ?? ''), ...store.events.where('followsId', id)];
  for (const turn of beside) {
    // Completed turns stay as they are. `updatedAt` is left alone, since `takeNextBack` takes a
    // turn with a newer one for changed by somebody.
    if (turn && !turn.completedAt) store.events.put({ ...turn, restsUntil });
  }
}

function closeCheck(
  service: Service,
  { id, familyId, checkRequestedAt }: EventRow,
  outcome: string,
) {
  if (!checkRequestedAt) return;
  // Found by the task's id, so the copies sent to the different adults are closed together,
  // whoever decided.
  closeDecided(
    service,
    familyId,
    (one) => one.type === 'task_check' && one.eventId === id,
    outcome,
  );
}

function askForCheck(service: Service, child: MemberRow, task: EventRow) {
  const { id, checkRequestedAt } = task;
  // The time of the report tells this question from one about an earlier report of the same task.
  const action = { type: 'task_check', eventId: id, requestedAt: checkRequestedAt ?? '' } as const;
  const { displayName } = child.profile;
  const day = missedDay(task, service.now());
  const question = checkQuestionText(displayName, task.title, task.rewardStars ?? null, day);
  for (const adult of adultsOf(service, child.familyId)) {
    tell(service, adult, {
      kind: 'task_check',
      blocks: [heading(question)],
      buttons: [
        { label: 'Засчитать', action: { ...action, done: true }, used: false },
        { label: 'Не засчитывать', action: { ...action, done: false }, used: false },
      ],
    });
  }
}
