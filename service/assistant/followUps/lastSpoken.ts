import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import type { CardMemo } from '../cards/cardRow';
import { type Step, undoSteps } from '../edits/applying';
import { stillOpen } from '../edits/candidates';
import { editExisting } from '../edits/editExisting';
import { isMoment } from '../edits/moving';
import { type Heard, saying, whenIn } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { type SaidRow, saidBefore } from '../words/saidBefore';
import { secondThought } from './secondThoughts';

// Orders that name no record refer to the one that was mentioned last.

const ORDER =
  /^(перенеси|передвинь|сдвинь|отмени|удали|убери)(?:те)?(?:\s(?:его|е[её]|это))?(\s(?:на|в)\s.+|[\s.!]*)$/is;
const MOVE = /^(?:перенеси|передвинь|сдвинь)/i;
const ALL_OF_IT = /^((?:отмени|удали|перенеси)(?:те)?\sвс[её])([\s.!]*$|,?\s(?:на|кроме)\s.+)/is;
const RECENT = 3;

/** «отмени», «перенеси на 15», and «на пятницу» after the question «На когда перенести?» */
export function orderAboutLast(service: Service, heard: Heard): Reply | null {
  const said = saidBefore(service, heard).slice(-RECENT);
  const last = said.at(-1);
  if (last?.memo.toMove && /^(?:на|в)\s/i.test(heard.text) && whenIn(heard.text, heard)) {
    return editExisting(service, { ...heard, text: `перенеси ${last.memo.toMove} ${heard.text}` });
  }
  const asked = last?.memo.order ? editExisting(service, withOrder(heard, last.memo)) : null;
  if (asked?.delivery.type === 'edit_offer') return asked;
  const [, all, rest] = ALL_OF_IT.exec(heard.text) ?? [];
  if (all && last?.entry.type === 'answer') {
    const day = dayAsked(service, last.entry.payload.messageId, heard);
    if (!day) return sayText(heard.messageId, `За какой день? Например: «${all} завтра».`);
    return editExisting(service, saying(`${all} ${day}${rest}`, heard));
  }
  const [, order, to = ''] = ORDER.exec(heard.text) ?? [];
  if (!order) return last ? thinkAgain(service, heard, last) : null;
  // «Отмени в четверг бассейн» names a record.
  if (to.trim() && !isMoment(to.trim(), heard)) return null;
  const isUndone = last && !to.trim() && !MOVE.test(order) ? takeBack(service, heard, last) : null;
  if (isUndone !== null) {
    return sayText(heard.messageId, isUndone ? 'Отменил.' : 'Это уже не отменить.');
  }
  const name = said.map((row) => subjectOf(service, row, heard)).findLast(Boolean);
  if (name) return editExisting(service, { ...heard, text: `${order} ${name}${to}` });
  const question = sayText(heard.messageId, 'Что именно? Назови запись, и я её найду.');
  return { ...question, memo: { order, to } };
}

/** «Отмени всё», said after «Что завтра?», is about tomorrow. */
function dayAsked({ store }: Service, messageId: string, heard: Heard): string | undefined {
  const question = store.chat.get(messageId)?.entry;
  const when = question?.kind === 'user' ? whenIn(question.text, heard) : null;
  return when?.hasDate ? when.fragments[0] : undefined;
}

/** «Перенеси на час позже» → «Что именно?» → «стоматолога» */
const withOrder = (heard: Heard, { order, to }: SaidRow['memo']): Heard => ({
  ...heard,
  text: `${order} ${heard.text}${to}`,
});

/** «Ой, верни как было», «хотя не, оставь», «нет, не надо»: said after something was done. */
function thinkAgain(service: Service, heard: Heard, last: SaidRow): Reply | null {
  const thought = secondThought(service, heard);
  const isNew = last.entry.type === 'card' || last.entry.type === 'notice';
  if (!thought || (thought === 'kept' && isNew)) return null;
  const isUndone = takeBack(service, heard, last);
  if (isUndone !== null) {
    return sayText(heard.messageId, isUndone ? 'Вернул как было.' : 'Это уже не отменить.');
  }
  const isAdded = last.memo.decided || (last.memo as CardMemo).added?.length;
  const name = isAdded && (last.memo.decided ?? subjectOf(service, last, heard));
  return name ? editExisting(service, { ...heard, text: `отмени ${name}` }) : null;
}

/** Undoes what was done last. False: it is too late. Null: there is nothing that can be undone. */
function takeBack(service: Service, { me }: Heard, last: SaidRow): boolean | null {
  const { steps, edited } = last.memo as { steps?: Step[]; edited?: string };
  if (last.entry.type === 'chat_reply' && steps) return undoSteps(service, me, steps);
  // If the last reply was «Готово» after a «да», the confirmed edit is what is undone.
  const row = (edited && (service.store.chat.get(edited) as SaidRow | undefined)) || last;
  const undo = undoOf(row);
  return undo && ['undone', 'rejected'].includes(act(service, me, row, undo).result);
}

/** The action that undoes what was done without asking. */
function undoOf({ entry, memo }: SaidRow): ChatDeliveryActionRequest | null {
  if (entry.type === 'card' && memo.saved) return { action: 'reject' };
  if (entry.type === 'edit_offer' && entry.payload.resolution) return { action: 'edit_undo' };
  const isWritten = entry.type === 'notice' && (memo.purchases || memo.memory);
  return isWritten ? { action: 'undo' } : null;
}

/**
 * The title of the only record that an entry is about, with its day if others have the same name.
 */
export function subjectOf(service: Service, { entry }: SaidRow, heard: Heard): string | undefined {
  const records =
    (entry.type === 'card' && entry.payload.records) ||
    (entry.type === 'edit_offer' && entry.payload.candidates) ||
    (entry.type === 'answer' && entry.payload.events) ||
    [];
  const [only, another] = records;
  if (!only || another) return undefined;
  const open = stillOpen(service, heard, ['EVENT', 'TASK']);
  const namesakes = open.filter(({ title }) => title === only.title);
  const isThere = namesakes.some(({ startsAt }) => startsAt === only.startsAt);
  if (namesakes.length < 2 || !isThere || !only.startsAt) return only.title;
  const { day, month } = getZonedParts(only.startsAt, heard.timeZone);
  return `${only.title} ${day}.${String(month).padStart(2, '0')}`;
}
