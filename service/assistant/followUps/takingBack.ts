import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import { joinAnd } from '@/contracts/rules/joinAnd';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import { undoAvailable } from '@/contracts/rules/undoWindow';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { canSee } from '../../members/visibility';
import { tellChanged } from '../../messages/familyNews';
import { dayAndClockOf } from '../../messages/recordLines';
import type { EventRow, Step } from '../../store/rows';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import { undoSteps } from '../edits/applying';
import { endOf } from '../edits/candidates';
import { isOn } from '../edits/meantDays';
import { type Heard, whenIn, withoutWhen } from '../words/heard';
import { askWhich, type Reply, sayText } from '../words/reply';
import { isSameAnswer, type SaidRow, saidBefore } from '../words/saidBefore';
import { hasWord } from '../words/sameWord';

// «Отмени» and «верни», said after something was done.

const TOO_LATE = 'Это уже не отменить.';
const UNDONE = 'Отменил';
export const BROUGHT_BACK = 'Вернул как было';

/**
 * The assistant's messages without those that were taken back already: a second «отмени» is about
 * the change before. But «верни», said right after «отмени», doesn't ask to undo anything else.
 */
function notUndone(service: Service, heard: Heard, done: string): SaidRow[] {
  const said = saidBefore(service, heard);
  const last = said.at(-1);
  if (last?.memo.undone && last.memo.done !== done) return [];
  const undone = said.flatMap(({ id, memo }) => (memo.undone ? [id, memo.undone].flat() : []));
  return said.filter(({ id }) => !undone.includes(id));
}

/** «Отмени», right after something was done */
export function undoLast(service: Service, heard: Heard): Reply | null {
  const last = notUndone(service, heard, UNDONE).at(-1);
  return last ? takeBack(service, heard, last, UNDONE) : null;
}

/** Whether something was changed, and not only added. */
function isChange({ entry, memo }: SaidRow): boolean {
  if (entry.type === 'card') return false;
  const { amended = [], memory = [] } = memo;
  const isAmended = amended.length > 0 || memory.some(({ before }) => before);
  return entry.type !== 'notice' || entry.payload.settings !== undefined || isAmended;
}

const BRING_BACK =
  /^(?:(?:ой|нет|не|ну|а|стоп|лучше)[\s,]+)*(?:верни|восстанови)(?:те)?(?![а-я])([^,.;!]*)/;
const AS_IT_WAS = new Set('все как было обратно назад место пожалуйста его это список'.split(' '));

export const asksBack = (norm: string): boolean => BRING_BACK.test(norm);

/** «Верни», perhaps a little later, or «верни маникюр» after all of Wednesday was cancelled. */
export function bringBack(service: Service, heard: Heard): Reply | null {
  const [, said = ''] = BRING_BACK.exec(heard.norm) ?? [];
  const names = wordsOf(withoutWhen(said, heard)).filter(
    (word) => word.length > 2 && !AS_IT_WAS.has(word),
  );
  if (names.length > 0) return bringBackNamed(service, heard, names);
  const replies = notUndone(service, heard, BROUGHT_BACK);
  const anHourAgo = new Date(heard.now.getTime() - 60 * MS_PER_MINUTE).toISOString();
  const isSameTalk = (row: SaidRow) => row.entry.createdAt > anHourAgo || row === replies.at(-1);
  for (const row of replies.filter(isSameTalk).toReversed()) {
    // After «Анна: запись отменена», it is about her change, and after a button about what that did.
    if (row.entry.type === 'assistant_message' || isTurnedDown(row)) return null;
    const undone = isChange(row) ? takeBack(service, heard, row, BROUGHT_BACK) : null;
    if (undone) return undone;
  }
  return askWhich(heard);
}

/** Undone or refused with a button. */
const isTurnedDown = ({ entry }: SaidRow): boolean =>
  entry.status === 'CANCELED' ||
  (entry.type === 'notice' && entry.status === 'DONE') ||
  (entry.type === 'edit_offer' && entry.payload.resolution?.outcome === 'undone');

const titleOf = ({ before }: Step) => ('title' in before ? before.title : before.text);

const inQuotes = (titles: string[]) => joinAnd([...new Set(titles)].map((title) => `«${title}»`));

function bringBackNamed(service: Service, heard: Heard, names: string[]): Reply | null {
  const isIn = (name: string, step: Step) => hasWord(titleOf(step), name);
  for (const row of saidBefore(service, heard).toReversed()) {
    const { steps = [] } = row.memo;
    const meant = steps.filter((step) => names.some((name) => isIn(name, step)));
    // «Верни маме деньги» isn't about her birthday.
    if (!names.every((name) => meant.some((step) => isIn(name, step)))) continue;
    const back = meant.length === steps.length && takeBack(service, heard, row, BROUGHT_BACK);
    if (back) return back.memo ? back : (reinstate(service, heard, names) ?? back);
    const isInTime = undoAvailable(row.entry.createdAt, [], heard.now);
    if (!isInTime || !undoSteps(service, heard.me, meant)) {
      return sayText(heard.messageId, TOO_LATE);
    }
    // The button undoes the rest.
    const rest = steps.filter((step) => !meant.includes(step));
    service.store.chat.put({ ...row, memo: { ...row.memo, steps: rest } });
    return sayText(heard.messageId, `Вернул: ${inQuotes(meant.map(titleOf))}.`);
  }
  return reinstate(service, heard, names);
}

/** «Верни концерт», days after it was cancelled, be it in the chat or on its card */
function reinstate(service: Service, heard: Heard, names: string[]): Reply | null {
  const { store, now } = service;
  const when = whenIn(heard.text, heard);
  const isAhead = (row: EventRow) => (endOf(row) ?? heard.now) >= heard.now;
  const [before] = store.events
    .ofFamily(heard.me.familyId)
    .filter((row) => row.status === 'CANCELLED' && canSee(heard.me, row) && isAhead(row))
    .filter(({ title }) => names.every((name) => hasWord(title, name)))
    .filter((row) => !when?.hasDate || isOn(row, when.startsAt, heard))
    .sort((a, b) => (a.startsAt ?? '').localeCompare(b.startsAt ?? ''));
  // A child doesn't bring back what the parents have called off.
  const isOthers = heard.me.profile.role === 'CHILD' && before?.authorId !== heard.me.id;
  if (!before || isOthers) return null;
  const after = store.events.put({
    ...before,
    status: 'CONFIRMED',
    updatedAt: now().toISOString(),
  });
  tellChanged(service, heard.me, before, 'restored', after);
  const day = dayAndClockOf(after, heard.timeZone, heard.now);
  const text = `Вернул: ${[`«${after.title}»`, day].filter(Boolean).join(', ')}.`;
  return {
    ...sayText(heard.messageId, text),
    memo: { steps: [{ table: 'events', before, after }] },
  };
}

/** The edit that was confirmed, if the last reply was «Готово» after a «да». */
export function confirmedBy({ store }: Service, { memo }: SaidRow): SaidRow | undefined {
  return memo.edited ? (store.chat.get(memo.edited) as SaidRow | undefined) : undefined;
}

/** Undoes what was done, and says so. Null if the message tells of nothing that can be undone. */
export function takeBack(
  service: Service,
  heard: Heard,
  last: SaidRow,
  done: string,
): Reply | null {
  const { steps } = last.memo;
  const row = confirmedBy(service, last) ?? last;
  const undo = undoOf(row);
  const isReply = last.entry.type === 'chat_reply' && steps !== undefined;
  if (!isReply && !undo) return null;
  const isUndone = undo
    ? ['undone', 'rejected'].includes(act(service, heard.me, row, undo).result)
    : undoSteps(service, heard.me, steps ?? []);
  if (!isUndone) return sayText(heard.messageId, TOO_LATE);
  // It has to be clear what is meant if something else was said since, or done with it.
  const [before, latest] = saidBefore(service, heard).slice(-2);
  const isOneOfMany = last.memo.isOneOfMany || isSameAnswer(before, last);
  const isClear = (latest ?? before)?.id === last.id && !isOneOfMany;
  const titles = isClear ? [] : titlesOf(row);
  const text = titles.length > 0 ? `${done}: ${inQuotes(titles)}.` : `${done}.`;
  return { ...sayText(heard.messageId, text), memo: { undone: [last.id, row.id], done } };
}

/** The action that undoes what was done without asking. */
function undoOf({ entry, memo }: SaidRow): ChatDeliveryActionRequest | null {
  if (entry.type === 'card' && memo.saved) return { action: 'reject' };
  const outcome = entry.type === 'edit_offer' && entry.payload.resolution?.outcome;
  if (outcome === 'applied' || outcome === 'stale') return { action: 'edit_undo' };
  const isWritten =
    entry.type === 'notice' && (memo.purchases || memo.memory || entry.payload.settings);
  return isWritten ? { action: 'undo' } : null;
}

/** The titles of what was changed or added. */
function titlesOf(row: SaidRow): string[] {
  const { entry, memo } = row;
  if (memo.steps) return memo.steps.map(titleOf);
  const items =
    (entry.type === 'card' && entry.payload.records) ||
    (entry.type === 'notice' && entry.payload.items) ||
    [];
  return items.map(({ title }) => title);
}
