import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { EditOfferPayload } from '@/contracts/chat/editOffers';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { candidateNewStartsAt } from '@/contracts/rules/editWording';
import { isOpen } from '@/contracts/rules/isOpen';
import { normalizePhrase, singleSpaced, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { ChatRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import type { CardMemo } from '../cards/cardRow';
import { correctionIn, isCorrection, rewordCard } from '../cards/rewording';
import { stillOpen } from '../edits/candidates';
import { editExisting, moveAtOnce } from '../edits/editExisting';
import { meantRecords } from '../edits/meantRecords';
import { moveElsewhere } from '../edits/moving';
import { type Heard, leaveOut, saying, whenIn } from '../words/heard';
import { whenCorrected } from '../words/nearDay';
import { onlyHides } from '../words/remarks';
import { type Reply, sayText } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { isSameWord } from '../words/sameWord';
import { subjectOf } from './lastSpoken';
import { secondThought } from './secondThoughts';

// Handles replies in words to the last card or edit offer, for which there are buttons as well.

type Offer = Extract<ChatAssistantEntry, { type: 'card' | 'edit_offer' }>;
type Press = (button: ChatDeliveryActionRequest) => DeliveryActionReply['result'];

type OfferRow = ChatRow & { entry: Offer };

/** Whether the member still has to decide about it. */
function isOffer(row: ChatRow): row is OfferRow {
  const { entry, memo } = row;
  if (entry.kind !== 'assistant' || !isOpen(entry) || memo.saved) return false;
  return entry.type === 'card' || (entry.type === 'edit_offer' && !entry.payload.resolution);
}

/** The assistant's last message, if it is an offer. */
function lastOffer(service: Service, heard: Heard): OfferRow | null {
  const row = saidBefore(service, heard).at(-1);
  return row && isOffer(row) ? row : null;
}

/** «Отмени маникюр, а собрание перенеси на четверг» brings two offers, and «да» is about both. */
const offeredWith = (service: Service, heard: Heard, last: OfferRow): OfferRow[] =>
  saidBefore(service, heard)
    .filter(isOffer)
    .filter(({ entry }) => entry.payload.messageId === last.entry.payload.messageId);

const AGREED =
  'да|ага|угу|ок(?:ей)?|хорошо|(?:все )?верно|все так|конечно|давай|все равно(?: [а-я]+и)?';
const TO_SAVE = '(?:добавь|добавляй|запиши|записывай|сохрани|сохраняй)(?:те)?';

/** «да», «да, сохрани», «ну записывай»: `orders` are the words for doing what is offered. */
const yesWith = (orders: string) => {
  const yes = `${AGREED}|${orders}`;
  return new RegExp(
    `^(?:(?:ну|ладно|отлично)[^а-я]+)?(?:${yes}|\\+|👍)(?:[^а-я]+(?:${yes}|спасибо|правильно))*[^а-я]*$`,
  );
};
const YES_TO = {
  card: yesWith(TO_SAVE),
  change: yesWith(`${TO_SAVE}|перен[ео]си`),
  // «Да, сохрани», said to «Удалить?», may mean to keep it.
  cancel: yesWith('отменяй|удаляй'),
};

function isYes({ norm }: Heard, { type, payload }: Offer): boolean {
  if (type === 'card') return YES_TO.card.test(norm);
  return YES_TO[payload.operation === 'CANCEL' ? 'cancel' : 'change'].test(norm);
}

const NO =
  /^(?:(?:ой|ну|а)[^а-я]+)?(?:нет(?:[^а-я]+нет)*|не(?: (?:отменяй|переноси|удаляй|добавляй|записывай|сохраняй|трогай|меняй))?|неа|не надо|не нужно|неважно|передумала?|отмен(?:и|а|яй|яется|яем)|удали|убери|забудь)(?:[^а-я]+(?:не надо|спасибо))*[^а-я]*$/;

/**
 * Removes the title of the offered record: right after a card for «Каток», «Каток перенеси на
 * субботу» means «перенеси на субботу». Not if the calendar has a record of that name, too.
 */
export function aboutOffer(service: Service, heard: Heard): Heard {
  const entry = lastOffer(service, heard)?.entry;
  const [record, another] = entry?.type === 'card' ? entry.payload.records : [];
  if (!record || another) return heard;
  const title = wordsOf(record.title);
  const text = heard.text
    .replace(/[а-яё]+/gi, (word) => {
      const isIts = title.some((its) => isSameWord(normalizePhrase(word), its));
      return isIts ? '' : word;
    })
    .trim();
  const about = saying(singleSpaced(text), heard);
  const isOrder =
    NO.test(about.norm) || onlyHides(about.text, heard) || correctionIn(about.text) !== about.text;
  if (text === heard.text || !isOrder) return heard;
  const open = stillOpen(service, heard, ['EVENT', 'TASK']);
  return meantRecords(record.title, open, heard).isExact ? heard : about;
}

/** «да, добавь», «не надо» */
export function decide(service: Service, heard: Heard): Reply | null {
  const row = lastOffer(service, heard);
  if (!row) return null;
  const agrees = isYes(heard, row.entry);
  if (!agrees && !isRefusal(service, heard, row.entry)) return null;
  const texts = offeredWith(service, heard, row).map((offer) => {
    const press: Press = (button) => act(service, heard.me, offer, button).result;
    const { type, payload } = offer.entry;
    return type === 'card' ? decideCard(press, agrees) : decideEdit(press, agrees, payload);
  });
  const reply = sayText(heard.messageId, [...new Set(texts)].join(' '));
  const { type, payload } = row.entry;
  const memo = type === 'card' ? { decided: payload.records[0]?.title } : { edited: row.id };
  return { ...reply, ...(agrees && { memo }) };
}

/** «А вообще не поедем» */
const NOT_GOING =
  /^(?:[а-я]+ ){0,3}не (?:пойдем|поедем|идем|едем|пойду|поеду|успеем|сможем)(?![а-я])/;

/** Whether the offer is refused: «не надо» or, if something was to be changed, «оставь». */
function isRefusal(service: Service, heard: Heard, { type }: Offer): boolean {
  if (NO.test(heard.norm)) return true;
  if (type === 'card' && NOT_GOING.test(heard.norm) && !whenIn(heard.text, heard)) return true;
  const thought = secondThought(service, heard);
  return thought === 'dropped' || (thought === 'kept' && type === 'edit_offer');
}

/** Whether a message refers to the last offer rather than to an earlier question. */
export function isToOffer(service: Service, heard: Heard): boolean {
  const row = lastOffer(service, heard);
  if (!row) return movedTitle(service, heard) !== null;
  const isDecision = isYes(heard, row.entry) || isRefusal(service, heard, row.entry);
  return isDecision || isCorrection(heard) || isMissingDay(row.entry, heard);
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

/** «Сегодня вечером», said to a card without a day. */
function isMissingDay({ type, payload }: Offer, heard: Heard): boolean {
  const when = whenIn(heard.text, heard);
  const isAlone = when?.hasDate && !leaveOut(heard.text, when.fragments);
  return Boolean(isAlone) && type === 'card' && payload.records.every((one) => !one.startsAt);
}

function decideCard(press: Press, isYes: boolean) {
  if (!isYes) {
    press({ action: 'reject' });
    return 'Хорошо, не добавляю.';
  }
  const isAdded = press({ action: 'confirm' }) === 'confirmed';
  return isAdded ? 'Добавил.' : 'Есть вопрос — нажми «Добавить» на карточке.';
}

function decideEdit(press: Press, isYes: boolean, { candidates, bulk }: EditOfferPayload) {
  if (!isYes) {
    press({ action: 'edit_dismiss' });
    return 'Хорошо, ничего не меняю.';
  }
  const [{ eventId, seriesId } = {}, another] = candidates;
  if (!bulk && (seriesId || another)) return 'Выбери, что именно, — нажми на кнопку.';
  press(bulk ? { action: 'edit_apply_all' } : { action: 'edit_apply', eventId });
  return 'Готово.';
}

/** The id of the record that the assistant has just saved or changed without asking. */
function lastSavedId(service: Service, heard: Heard): string | undefined {
  const { entry, memo } = saidBefore(service, heard).at(-1) ?? {};
  if (entry?.type === 'card') return (memo as CardMemo).saved?.[0];
  const resolution = entry?.type === 'edit_offer' ? entry.payload.resolution : undefined;
  return resolution?.auto ? resolution.eventId : undefined;
}

/** «нет, на среду», «добавь Лизу» */
export function correct(service: Service, heard: Heard): Reply | null {
  const row = lastOffer(service, heard);
  if (!isCorrection(heard) && !(row && isMissingDay(row.entry, heard))) return null;
  const to = correctionIn(heard.text);
  const when = whenIn(to, heard);
  if (!row) {
    const title = movedTitle(service, heard);
    // The title may be followed by the record's old day, so the new one is marked by «на».
    const target = to.replace(/^(?!на\s|в\s\d)(?:во?\s)?/i, 'на ');
    if (title) return editExisting(service, { ...heard, text: `перенеси ${title} ${target}` });
    const eventId = when && lastSavedId(service, heard);
    return eventId ? moveAtOnce(service, heard, eventId, to) : null;
  }
  const { type, payload } = row.entry;
  if (type === 'card') return rewordCard(service, heard, row.id, payload);
  const { operation, bulk, candidates } = payload;
  if (bulk || !when || (operation !== 'RESCHEDULE' && operation !== 'CANCEL')) return null;
  act(service, heard.me, row, { action: 'edit_dismiss' });
  if (operation === 'CANCEL') {
    const text = `Отмени ${candidates[0]?.title} ${correctionIn(heard.text)}`;
    return editExisting(service, { ...heard, text });
  }
  const startsAt = candidates[0] ? candidateNewStartsAt(payload, candidates[0]) : null;
  const near = whenCorrected(to, { startsAt, hasExplicitTime: true }, heard) ?? when;
  const offer = moveElsewhere({ ...payload, messageId: heard.messageId }, near);
  return { delivery: { type: 'edit_offer', payload: offer } };
}
