import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import { candidateNewStartsAt } from '@/contracts/rules/editWording';
import { normalizePhrase, wholeWords } from '@/contracts/rules/phrase/language/words';
import { MOVED } from '@/contracts/rules/phrase/recordNews';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import { correctionIn, isCorrection, rewordCard } from '../cards/rewording';
import { stillOpen } from '../edits/candidates';
import { editExisting } from '../edits/editExisting';
import { mayBeDay, moveElsewhere } from '../edits/moving';
import { applyAtOnce, changeTo, offerForOne } from '../edits/offers';
import { type Heard, peopleAlone, peopleIn, saying, whenIn, withoutWhen } from '../words/heard';
import { whenNear } from '../words/nearDay';
import { askWhich, type Reply, sayText } from '../words/reply';
import { isSameAnswer, type SaidRow, saidBefore } from '../words/saidBefore';
import { explained, moveAtOnce, moveInstead } from './correctedMove';
import { isOffer, lastOffer, type Offer, saidUntilOffer } from './lastOffer';
import { subjectOf } from './lastSpoken';
import { confirmedBy } from './takingBack';

// Handles «нет, на среду», said about what was offered or done last.

/** Whether a message corrects something, rather than answering an earlier question. */
export function isToCorrect(service: Service, message: Heard): boolean {
  const row = lastOffer(service, message);
  if (!row) return movedTitle(service, message) !== null;
  const heard = inFull(row.entry, message);
  return isCorrection(heard) || isMissingDay(row.entry, heard);
}

/** «Врач Лизы» is hers already, and «папа» may only take her there. */
const namesSomebody = (title: string, heard: Heard) => peopleIn(saying(title, heard)).length > 0;

/** «12» or «папа», said to a card, means «в 12» and «это папа». */
function inFull({ type, payload }: Offer, heard: Heard): Heard {
  if (type !== 'card') return heard;
  const isHourless = payload.records.every((one) => one.startsAt && !one.hasExplicitTime);
  if (isHourless && /^\d{1,2}$/.test(heard.text)) return saying(`в ${heard.text}`, heard);
  // «Лизу», said to «Забрать из школы», isn't who does it.
  const isOpen = payload.records.every(
    ({ recordType, title }) => recordType === 'EVENT' && !namesSomebody(title, heard),
  );
  const isName = /^[а-яё]+[.!]*$/i.test(heard.text) && peopleAlone(heard, heard.norm).length > 0;
  return isOpen && isName ? saying(`это ${heard.text}`, heard) : heard;
}

/** «Сегодня вечером», said to a card without a day. */
function isMissingDay({ type, payload }: Offer, heard: Heard): boolean {
  const isDay = whenIn(heard.text, heard)?.hasDate === true && !withoutWhen(heard.text, heard);
  return isDay && type === 'card' && payload.records.every((one) => !one.startsAt);
}

/** «нет, на среду», «добавь Лизу» */
export function correct(service: Service, message: Heard): Reply | null {
  const [last, another] = saidLast(service, message);
  const row = last && isOffer(last) ? last : null;
  const heard = row ? inFull(row.entry, message) : message;
  if (!isCorrection(heard) && !(row && isMissingDay(row.entry, heard))) return null;
  if (another && whenIn(correctionIn(heard.text), heard)) {
    return { ...askWhich(heard), memo: { order: 'перенеси', to: ` ${onNewDay(heard)}` } };
  }
  if (!row) return correctDone(service, heard, last);
  const { type, payload } = row.entry;
  if (type === 'card') return rewordCard(service, heard, row.id, payload);

  const { operation, bulk, candidates } = payload;
  const [one] = candidates;
  const to = momentIn(service, heard, payload);
  const when = whenIn(to, heard);
  if (bulk || !when || !one || (operation !== 'RESCHEDULE' && operation !== 'CANCEL')) return null;
  act(service, heard.me, row, { action: 'edit_dismiss' });
  if (operation === 'CANCEL') {
    const other = otherCancellation(service, heard, one, to);
    return other ?? moveAtOnce(service, heard, one.eventId, to);
  }
  const offered = { startsAt: candidateNewStartsAt(payload, one), hasExplicitTime: true };
  const near = whenNear(to, when.hasDate ? one : offered, heard, offered.startsAt) ?? when;
  const offer = moveElsewhere(payload, near);
  return { delivery: { type: 'edit_offer', payload: offer } };
}

/**
 * What «нет, на среду» may be about. After «каток перенесли на субботу, концерт отменили», that is the
 * rink, and if both were cancelled, either.
 */
function saidLast(service: Service, heard: Heard): SaidRow[] {
  const said = saidUntilOffer(service, heard);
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
  correctionIn(text).replace(/^(?!на\s|в\s\d)(?:(?:во?|со?)\s)?/i, 'на ');

/** Corrects what was saved or changed, be it without asking, after a «да» or with a button. */
function correctDone(service: Service, heard: Heard, last?: SaidRow): Reply | null {
  const to = correctionIn(heard.text);
  if (!whenIn(to, heard)) return giveToOther(service, heard);
  const title = movedTitle(service, heard);
  if (title) return editExisting(service, saying(`перенеси ${title} ${onNewDay(heard)}`, heard));

  const saved = last?.memo.saved?.[0];
  // «До пятницы», said about a series, is when it ends.
  if (saved && /^до\s/i.test(to) && service.store.events.get(saved)?.seriesId) {
    const text = 'До какого дня повторять, выбери в самой записи, в «Повторе».';
    return sayText(heard.messageId, text);
  }
  if (saved) return moveAtOnce(service, heard, saved, to);
  const row = last && (confirmedBy(service, last) ?? last);
  if (row?.entry.type !== 'edit_offer' || row.entry.payload.bulk) return null;
  const { payload } = row.entry;
  if (!payload.resolution) return null;
  if (payload.operation === 'CANCEL') return cancelInstead(service, heard, explained(row), payload);
  return payload.operation === 'RESCHEDULE'
    ? moveInstead(service, heard, explained(row), momentIn(service, heard, payload))
    : null;
}

/** «И Лизу» adds her to the others. */
const JOINS = /^(?:и|со?|ещ[её]|плюс|добавь)\s|\sтоже$/i;

/** «Ой, это не мне, а Лизе», right after «Добавил» */
function giveToOther(service: Service, heard: Heard): Reply | null {
  const who = normalizePhrase(correctionIn(heard.text));
  const [other, another] = JOINS.test(who) ? [] : peopleAlone(heard, who);
  const [id] = cardAdded(service, heard)?.memo.added ?? [];
  const record = stillOpen(service, heard, ['EVENT']).find(({ eventId }) => eventId === id);
  if (!other || another || !record || namesSomebody(record.title, heard)) return null;
  const offer = offerForOne(heard, { operation: 'UPDATE', changes: changeTo([other]) }, record);
  return offer && applyAtOnce(service, heard, offer);
}

/** «Бассейн отменили» → «нет, в четверг» */
function cancelInstead(
  service: Service,
  heard: Heard,
  wrong: SaidRow,
  { candidates: [one], resolution }: EditOfferPayload,
): Reply | null {
  if (!one || !resolution?.auto) return null;
  if (act(service, heard.me, wrong, { action: 'edit_undo' }).result !== 'undone') return null;
  const to = correctionIn(heard.text);
  const other = otherCancellation(service, heard, one, to);
  // If there is none on that day, the news was that it is moved.
  return other?.delivery.type === 'edit_offer'
    ? other
    : moveAtOnce(service, heard, one.eventId, to);
}

/**
 * The corrected day or hour. «Прививку перенесли на 3 декабря» → «нет, на 4» is a day, too, but «перенеси
 * прививку на 3 декабря» → «на 18» is an hour.
 */
function momentIn({ store }: Service, heard: Heard, wrong: EditOfferPayload): string {
  const [number] = /на \d{1,2}$/.exec(heard.norm) ?? [];
  const [one] = wrong.candidates;
  const message = store.chat.get(wrong.messageId)?.entry;
  const [day = ''] = (message?.kind === 'user' && whenIn(message.text, heard)?.fragments) || [];
  const isDay = number && one && !wrong.hasExplicitTime;
  const isOtherDay = /^(?:ой|нет)/.test(heard.norm) && /\d/.test(day);
  return isDay && (isOtherDay || (wrong.resolution && mayBeDay(number, one, heard)))
    ? `${number} число`
    : correctionIn(heard.text);
}

/**
 * The record to move, if «Нет, это в четверг» comes right after «Добавил» or after the card's button.
 */
function movedTitle(service: Service, heard: Heard): string | null {
  const to = correctionIn(heard.text);
  if (to === heard.text || !whenIn(to, heard)) return null;
  const card = cardAdded(service, heard);
  return (card && subjectOf(service, card, heard)) || null;
}

/** The card whose records were added just now. */
function cardAdded(service: Service, heard: Heard): SaidRow | undefined {
  const said = saidBefore(service, heard);
  const card = said.at(said.at(-1)?.memo.decided ? -2 : -1);
  return card?.memo.added?.length ? card : undefined;
}
