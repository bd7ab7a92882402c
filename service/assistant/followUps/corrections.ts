import type { EditOfferCandidate } from '@/contracts/chat/editOffers';
import { candidateNewStartsAt } from '@/contracts/rules/editWording';
import { wholeWords } from '@/contracts/rules/phrase/language/words';
import { MOVED } from '@/contracts/rules/phrase/recordNews';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import type { CardMemo } from '../cards/cardRow';
import { correctionIn, isCorrection, rewordCard } from '../cards/rewording';
import type { Step } from '../edits/applying';
import { type OpenRecord, stillOpen } from '../edits/candidates';
import { editExisting } from '../edits/editExisting';
import { isOn } from '../edits/meantRecords';
import { mayBeDay, moveElsewhere, withOwnStart } from '../edits/moving';
import { applyAtOnce, askAbout, offerOf } from '../edits/offers';
import { type Heard, leaveOut, saying, whenIn } from '../words/heard';
import { type NearWhen, whenCorrected, whenNear } from '../words/nearDay';
import { type Reply, sayText } from '../words/reply';
import { isSameAnswer, type SaidRow, saidBefore } from '../words/saidBefore';
import { isOffer, lastOffer, type Offer } from './lastOffer';
import { subjectOf } from './lastSpoken';
import { BROUGHT_BACK, confirmedBy } from './takingBack';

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
  if (operation === 'CANCEL') {
    const other = otherCancellation(service, heard, one, to);
    return other ?? moveAtOnce(service, heard, one.eventId, to);
  }
  const offered = { startsAt: candidateNewStartsAt(payload, one), hasExplicitTime: true };
  const near = whenNear(to, when.hasDate ? one : offered, heard) ?? when;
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
 * «Нет, в четверг» is about Thursday's lesson, and «нет, перенесли на четверг» about the record's new
 * day.
 */
const otherCancellation = (
  service: Service,
  heard: Heard,
  { title }: EditOfferCandidate,
  to: string,
): Reply | null =>
  IS_MOVE.test(heard.norm) ? null : editExisting(service, saying(`отмени ${title} ${to}`, heard));

/** The title may be followed by the record's old day, so the new one is marked by «на». */
const onNewDay = ({ text }: Heard) =>
  correctionIn(text).replace(/^(?!на\s|в\s\d)(?:во?\s)?/i, 'на ');

/** The member tells what was wrong, so the app doesn't ask «Что не так?». */
export const explained = (row: SaidRow): SaidRow => ({
  ...row,
  entry: { ...row.entry, feedbackGiven: true },
});

/** Corrects what was saved or changed, be it without asking, after a «да» or with a button. */
function correctDone(service: Service, heard: Heard, last?: SaidRow): Reply | null {
  const to = correctionIn(heard.text);
  if (!whenIn(to, heard)) return null;
  const title = movedTitle(service, heard);
  if (title) return editExisting(service, saying(`перенеси ${title} ${onNewDay(heard)}`, heard));

  const saved = (last?.memo as CardMemo | undefined)?.saved?.[0];
  if (saved) return moveAtOnce(service, heard, saved, to);
  const row = last && (confirmedBy(service, last) ?? last);
  if (row?.entry.type !== 'edit_offer' || row.entry.payload.bulk) return null;
  const { operation, candidates, resolution } = row.entry.payload;
  const [one] = candidates;
  if (!one || !resolution) return null;
  const wrong = explained(row);
  if (operation === 'CANCEL') {
    const isUndone = () =>
      act(service, heard.me, wrong, { action: 'edit_undo' }).result === 'undone';
    if (!resolution.auto || !isUndone()) return null;
    const other = otherCancellation(service, heard, one, to);
    // If there is none on that day, the news was that it is moved.
    const isOther = other?.delivery.type === 'edit_offer';
    return isOther ? other : moveAtOnce(service, heard, one.eventId, to);
  }
  if (operation !== 'RESCHEDULE') return null;
  // «Прививку перенесли на 3 число» → «нет, на 4»
  const [number = ''] = /на \d{1,2}$/.exec(heard.norm) ?? [];
  const isDay = !row.entry.payload.hasExplicitTime && mayBeDay(number, one, heard);
  return moveInstead(service, heard, wrong, isDay ? `${number} число` : to);
}

const recordNow = (service: Service, heard: Heard, id: string) =>
  stillOpen(service, heard, ['EVENT', 'TASK']).find(({ eventId }) => eventId === id);

/** Moves a record that was just saved, or cancelled by mistake. */
function moveAtOnce(service: Service, heard: Heard, id: string, said: string): Reply | null {
  const now = recordNow(service, heard, id);
  const to = now && whenCorrected(said, now, heard);
  return to ? move(service, heard, withOwnStart(now, to, heard.timeZone), to) : null;
}

/**
 * Corrects a move. It is undone first, so that «верни» restores the old day, and not the wrong one in
 * between.
 */
function moveInstead(service: Service, heard: Heard, wrong: SaidRow, said: string): Reply | null {
  const [before] = wrong.entry.type === 'edit_offer' ? wrong.entry.payload.candidates : [];
  const now = before && recordNow(service, heard, before.eventId);
  const when = whenIn(said, heard);
  if (!now || !when) return null;
  const undo = (row: SaidRow) => act(service, heard.me, row, { action: 'edit_undo' }).result;
  // «Каток перенесли на пятницу» → «нет, на вторник», where it was
  const isOldDay = when.hasDate && !when.hasTime && isOn(before, when.startsAt, heard);
  if (isOldDay && undo(wrong) === 'undone') return sayText(heard.messageId, `${BROUGHT_BACK}.`);

  const to = when.hasDate ? whenNear(said, before, heard) : whenCorrected(said, now, heard);
  if (!to) return null;
  const { newStartsAt } = withOwnStart(now, to, heard.timeZone);
  undo(to.isUnsure ? wrong : untold(wrong));
  return move(
    service,
    heard,
    { ...(recordNow(service, heard, now.eventId) ?? now), newStartsAt },
    to,
  );
}

function move(
  service: Service,
  heard: Heard,
  record: OpenRecord,
  { hasTime, isUnsure }: NearWhen,
): Reply | null {
  const { newStartsAt = null } = record;
  const change = { operation: 'RESCHEDULE', newStartsAt, hasExplicitTime: hasTime } as const;
  const offer = offerOf(heard, change, { found: [record], isExact: true, isAll: false });
  return offer && (isUnsure ? askAbout(offer) : applyAtOnce(service, heard, offer));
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
