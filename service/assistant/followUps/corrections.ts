import type { EditOfferCandidate } from '@/contracts/chat/editOffers';
import { candidateNewStartsAt } from '@/contracts/rules/editWording';
import { wholeWords } from '@/contracts/rules/phrase/language/words';
import { MOVED } from '@/contracts/rules/phrase/recordNews';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import type { CardMemo } from '../cards/cardRow';
import { correctionIn, isCorrection, rewordCard } from '../cards/rewording';
import type { Step } from '../edits/applying';
import { stillOpen } from '../edits/candidates';
import { editExisting } from '../edits/editExisting';
import { mayBeDay, moveElsewhere, withOwnStart } from '../edits/moving';
import { applyAtOnce, offerOf } from '../edits/offers';
import { type Heard, leaveOut, saying, whenIn } from '../words/heard';
import { whenCorrected } from '../words/nearDay';
import { type Reply, sayText } from '../words/reply';
import { isSameAnswer, type SaidRow, saidBefore } from '../words/saidBefore';
import { isOffer, lastOffer, type Offer } from './lastOffer';
import { subjectOf } from './lastSpoken';

// Handles «нет, на среду», said about what was offered or done last.

/** Whether a message corrects something, rather than answering an earlier question. */
export function isToCorrect(service: Service, heard: Heard): boolean {
  const row = lastOffer(service, heard);
  if (!row) return movedTitle(service, heard) !== null;
  return isCorrection(heard) || isMissingDay(row.entry, heard);
}

/** «Сегодня вечером», said to a card without a day. */
function isMissingDay({ type, payload }: Offer, heard: Heard): boolean {
  const when = whenIn(heard.text, heard);
  const isAlone = when?.hasDate && !leaveOut(heard.text, when.fragments);
  return Boolean(isAlone) && type === 'card' && payload.records.every((one) => !one.startsAt);
}

/** «нет, на среду», «добавь Лизу» */
export function correct(service: Service, heard: Heard): Reply | null {
  const [last, another] = saidLast(service, heard);
  const row = last && isOffer(last) ? last : null;
  if (!isCorrection(heard) && !(row && isMissingDay(row.entry, heard))) return null;
  if (another && whenIn(correctionIn(heard.text), heard)) {
    const question = sayText(heard.messageId, 'Что именно? Назови запись, и я её найду.');
    return { ...question, memo: { order: 'перенеси', to: ` ${onNewDay(heard)}` } };
  }
  if (!row) return correctDone(service, heard, last);
  const { type, payload } = row.entry;
  if (type === 'card') return rewordCard(service, heard, row.id, payload);

  const to = correctionIn(heard.text);
  const when = whenIn(to, heard);
  const { operation, bulk, candidates } = payload;
  const [one] = candidates;
  if (bulk || !when || !one || (operation !== 'RESCHEDULE' && operation !== 'CANCEL')) return null;
  act(service, heard.me, row, { action: 'edit_dismiss' });
  if (operation === 'CANCEL') return insteadOfCancelling(service, heard, one, to);
  const offered = { startsAt: candidateNewStartsAt(payload, one), hasExplicitTime: true };
  const near = whenCorrected(to, when.hasDate ? one : offered, heard) ?? when;
  const offer = moveElsewhere(payload, near);
  return { delivery: { type: 'edit_offer', payload: offer } };
}

/**
 * What «нет, на среду» may be about. After «каток перенесли на субботу, концерт отменили», that is the
 * rink, and if both were cancelled, either.
 */
function saidLast(service: Service, heard: Heard): SaidRow[] {
  const said = saidBefore(service, heard);
  const last = said.slice(-1);
  const together = said.filter((row) => last.some((one) => one === row || isSameAnswer(one, row)));
  const operationOf = ({ entry }: SaidRow) =>
    entry.type === 'edit_offer' && entry.payload.candidates[0]?.startsAt && entry.payload.operation;
  const planned = together.filter(
    (row) => row.entry.type === 'card' || operationOf(row) === 'RESCHEDULE',
  );
  const cancelled = together.filter((row) => operationOf(row) === 'CANCEL');
  return [planned.slice(-1), cancelled, last].find(({ length }) => length > 0) ?? [];
}

const IS_MOVE = wholeWords(`${MOVED}|перенеси|сдвинь|теперь`);

/**
 * «Нет, в четверг» cancels Thursday's lesson instead, if there is one. Otherwise, and after «нет,
 * перенесли на четверг», that is the record's new day.
 */
function insteadOfCancelling(
  service: Service,
  heard: Heard,
  { eventId, title }: EditOfferCandidate,
  to: string,
): Reply | null {
  const isMove = IS_MOVE.test(heard.norm);
  const other = isMove ? null : editExisting(service, saying(`отмени ${title} ${to}`, heard));
  return other?.delivery.type === 'edit_offer' ? other : moveAtOnce(service, heard, eventId, to);
}

/** The title may be followed by the record's old day, so the new one is marked by «на». */
const onNewDay = ({ text }: Heard) =>
  correctionIn(text).replace(/^(?!на\s|в\s\d)(?:во?\s)?/i, 'на ');

/** The member tells what was wrong, so the app doesn't ask «Что не так?». */
export const explained = (row: SaidRow): SaidRow => ({
  ...row,
  entry: { ...row.entry, feedbackGiven: true },
});

/** Corrects what was saved or changed without asking, or with the card's button. */
function correctDone(service: Service, heard: Heard, row?: SaidRow): Reply | null {
  const to = correctionIn(heard.text);
  if (!whenIn(to, heard)) return null;
  const title = movedTitle(service, heard);
  if (title) return editExisting(service, saying(`перенеси ${title} ${onNewDay(heard)}`, heard));

  const saved = (row?.memo as CardMemo | undefined)?.saved?.[0];
  if (saved) return moveAtOnce(service, heard, saved, to);
  if (row?.entry.type !== 'edit_offer' || !row.entry.payload.resolution?.auto) return null;
  const { operation, candidates } = row.entry.payload;
  const [one] = candidates;
  if (!one) return null;
  const wrong = explained(row);
  const undo = () => act(service, heard.me, wrong, { action: 'edit_undo' }).result === 'undone';
  if (operation === 'CANCEL') return undo() ? insteadOfCancelling(service, heard, one, to) : null;
  // «Прививку перенесли на 3 число» → «нет, на 4»
  const [number = ''] = /на \d{1,2}$/.exec(heard.norm) ?? [];
  const isDay = !row.entry.payload.hasExplicitTime && mayBeDay(number, one, heard);
  const wrongMove = { row: wrong, before: one };
  return moveAtOnce(service, heard, one.eventId, isDay ? `${number} число` : to, wrongMove);
}

/**
 * Moves a record that was saved or changed without asking. A wrong move before is undone, so that
 * «верни» restores the day before both.
 */
function moveAtOnce(
  service: Service,
  heard: Heard,
  id: string,
  said: string,
  wrongMove?: { row: SaidRow; before: EditOfferCandidate },
): Reply | null {
  const find = () =>
    stillOpen(service, heard, ['EVENT', 'TASK']).find(({ eventId }) => eventId === id);
  const now = find();
  const isDay = whenIn(said, heard)?.hasDate;
  const to = now && whenCorrected(said, (isDay && wrongMove?.before) || now, heard);
  if (!to) return null;
  const { newStartsAt } = withOwnStart(now, to, heard.timeZone);
  if (wrongMove) {
    const isOldDay = Date.parse(newStartsAt ?? '') === Date.parse(wrongMove.before.startsAt ?? '');
    const undone = isOldDay ? wrongMove.row : untold(wrongMove.row);
    act(service, heard.me, undone, { action: 'edit_undo' });
  }
  const meant = { found: [{ ...(find() ?? now), newStartsAt }], isExact: true, isAll: false };
  const change = { newStartsAt, hasExplicitTime: to.hasTime };
  const offer = offerOf(heard, { operation: 'RESCHEDULE', ...change }, meant);
  return offer && applyAtOnce(service, heard, offer);
}

/** The others only hear of the new day, and not that the record was back on the old one. */
function untold(row: SaidRow): SaidRow {
  const { steps = [] } = row.memo as { steps?: Step[] };
  return { ...row, memo: { ...row.memo, steps: steps.map((one) => ({ ...one, isAlong: true })) } };
}

/**
 * The record to move, if «Нет, это в четверг» comes right after «Добавил» or after the card's button.
 */
function movedTitle(service: Service, heard: Heard): string | null {
  const to = correctionIn(heard.text);
  if (to === heard.text || !whenIn(to, heard)) return null;
  const said = saidBefore(service, heard);
  const card = said.at(said.at(-1)?.memo.decided ? -2 : -1);
  const isAdded = (card?.memo as CardMemo | undefined)?.added?.length;
  return (card && isAdded && subjectOf(service, card, heard)) || null;
}
