/*
 * Decides which actions the card's menu offers for a record, and words the questions before them
 * and the notes after them. `menuChoices` works out the record's kind and state once, pairs each
 * possible action with its condition and keeps those whose condition holds. Its delete entry takes
 * the question from `deleteQuestion`, while `cancelNote` is used later, when the answer to a
 * cancellation is known. The functions change nothing and take the current time and zone as
 * arguments.
 */
import type { CalendarEntryDetail, CancelEventRequest } from '@/contracts/calendar';
import { joinAnd } from '@/contracts/rules/joinAnd';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { endsRepeat } from '@/data/records/taskRules';

export type MenuActionName =
  'share' | 'cancelOne' | 'cancelSeries' | 'cancel' | 'stopRepeat' | 'delete';

/** An action with `confirm` can't be undone. It asks this question at the first tap. */
export type MenuChoice = { name: MenuActionName; label: string; confirm?: string };

const CANCEL_QUESTION = 'Точно отменить? Нажми ещё раз';

type View = {
  /** A child is looking at a task that somebody else has created. */
  isLocked: boolean;
  now: Date;
  timeZone: string;
};

export function menuChoices(
  entry: CalendarEntryDetail,
  { isLocked, now, timeZone }: View,
): MenuChoice[] {
  const isTask = entry.recordType === 'TASK';
  const isConfirmed = entry.status === 'CONFIRMED';
  // A cancelled event of a series isn't a lesson here, so it gets the delete action that a
  // confirmed one lacks.
  const isLesson = isConfirmed && !isTask && Boolean(entry.seriesId);
  const comesBack = isConfirmed && isTask && entry.repeat !== null;

  // The order of the rows is the order in the menu. A confirmed, unlocked event of a series gives
  // share, cancelOne and cancelSeries. If nothing applies, as for a locked record that isn't
  // confirmed, the list is empty.
  const choices: [isOffered: boolean, MenuChoice][] = [
    [isConfirmed, { name: 'share', label: 'Поделиться' }],
    [
      isLesson,
      { name: 'cancelOne', label: 'Отменить только это занятие', confirm: CANCEL_QUESTION },
    ],
    [
      isLesson,
      {
        name: 'cancelSeries',
        label: 'Отменить всю серию',
        confirm: 'Отменятся и все будущие повторы. Точно? Нажми ещё раз',
      },
    ],
    [
      isConfirmed && !isTask && !isLesson,
      { name: 'cancel', label: RECORD_LABELS.cancel, confirm: CANCEL_QUESTION },
    ],
    [
      comesBack && !isLocked,
      {
        name: 'stopRepeat',
        label: 'Остановить повтор',
        confirm: 'Следующих дней не будет. Точно? Нажми ещё раз',
      },
    ],
    [
      !isLocked && !isLesson,
      {
        name: 'delete',
        label: isTask ? RECORD_LABELS.deleteTask : RECORD_LABELS.delete,
        confirm: deleteQuestion(entry.purchases, endsRepeat(entry, now, timeZone)),
      },
    ],
  ];
  return choices.filter(([isOffered]) => isOffered).map(([, choice]) => choice);
}

/** «Точно удалить? Уйдут и покупки: молоко, хлеб и ещё 3. Нажми ещё раз» */
export function deleteQuestion(
  purchases: CalendarEntryDetail['purchases'],
  isLastTurn: boolean,
): string {
  // Purchases already bought are left out of the question.
  const titles = purchases.filter(({ boughtAt }) => boughtAt === null).map(({ title }) => title);
  // Five titles become the first two and «ещё 3», three become two and «ещё 1». One or two are
  // named in full.
  const named = titles.length > 2 ? [...titles.slice(0, 2), `ещё ${titles.length - 2}`] : titles;
  const losses = [
    isLastTurn ? 'Следующих дней тоже не будет.' : [],
    titles.length > 0 ? `Уйдут и покупки: ${joinAnd(named)}.` : [],
  ];
  // `flat` drops the empty arrays of losses that don't apply, so `join` leaves no double spaces.
  return ['Точно удалить?', ...losses.flat(), 'Нажми ещё раз'].join(' ');
}

const ONLY_THIS_LESSON = 'Отменено только это занятие — остальные по расписанию';

/** Tells what the service did, which may be more or less than was requested. */
export function cancelNote(
  scope: CancelEventRequest['scope'],
  laterCount: number | undefined,
): string | null {
  if (scope === 'one') return ONLY_THIS_LESSON;
  // A count above zero is reported even if no scope was requested. Zero and undefined both fall
  // through.
  if (laterCount) return `Это повторяющаяся запись — отменены и следующие повторы (${laterCount})`;
  if (scope !== 'series') return null;
  // For a series, undefined means that the answer had no count, so just this lesson is reported.
  // Zero means that the series was cancelled and nothing later was left.
  return laterCount === undefined ? ONLY_THIS_LESSON : 'Серия отменена';
}
