import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { EditOfferPayload } from '@/contracts/chat/editOffers';
import { candidateNewStartsAt } from '@/contracts/rules/editWording';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import { correctionIn } from '../cards/rewording';
import { isChangedSince } from '../edits/actOnOffer';
import { asCandidate, stillOpen } from '../edits/candidates';
import { meantRecords } from '../edits/meantRecords';
import { askAbout } from '../edits/offers';
import { type Heard, whenIn } from '../words/heard';
import { onlyHides } from '../words/remarks';
import { type Reply, sayText } from '../words/reply';
import { cameAfter, saidBefore } from '../words/saidBefore';
import { withoutTitle } from '../words/sameWord';
import { isToCorrect } from './corrections';
import { isOffer, lastOffer, lastOffers, type Offer, type OfferRow } from './lastOffer';
import { secondThought } from './secondThoughts';

// Handles replies in words to the last card or edit offer, for which there are buttons as well.

type Press = (button: ChatDeliveryActionRequest) => DeliveryActionReply['result'];

const AGREED =
  'да|ага|угу|ок(?:ей)?|хорошо|(?:все )?(?:верно|правильно)|все так|конечно|давай|все равно(?: [а-я]+и)?';
const TO_SAVE = '(?:добавь|добавляй|запиши|записывай|сохрани|сохраняй)(?:те)?';

/** «да», «да, сохрани», «ну записывай»: `orders` are the words for doing what is offered. */
const yesWith = (orders: string) => {
  const yes = `${AGREED}|${orders}`;
  return new RegExp(
    `^(?:(?:ну|ладно|отлично|спасибо)[^а-я]+)?(?:${yes}|\\+|👍)(?:[^а-я]+(?:${yes}|(?:большое )?спасибо(?: большое)?|правильно))*[^а-я]*$`,
  );
};
const YES_TO = {
  card: yesWith(`${TO_SAVE}|не забудь(?:те)?`),
  change: yesWith(`${TO_SAVE}|перен[ео]си(?:те)?|(?:отметь|отмечай)(?:те)?`),
  // «Да, сохрани», said to «Удалить?», may mean to keep it.
  cancel: yesWith('(?:отменяй|удаляй|да[^а-я]+(?:отмени|удали|убери))(?:те)?'),
};

function isYes({ norm }: Heard, { type, payload }: Offer): boolean {
  if (type === 'card') return YES_TO.card.test(norm);
  return YES_TO[payload.operation === 'CANCEL' ? 'cancel' : 'change'].test(norm);
}

const NO =
  /^(?:(?:ой|ну|а)[^а-я]+)?(?:нет(?:[^а-я]+нет)*|не(?: (?:отменяй|переноси|удаляй|добавляй|записывай|сохраняй|трогай|меняй))?|не-?а|не надо|не нужно|неважно|передумала?|отмен(?:и|а|яй|яется|яем)|удали|убери|забудь)(?:[^а-я]+(?:не надо|спасибо))*[^а-я\d]*$/;

/**
 * Removes the title of the offered record: right after a card for «Каток», «Каток перенеси на
 * субботу» means «перенеси на субботу». Not if the calendar has a record of that name, too.
 */
export function aboutOffer(service: Service, heard: Heard): Heard {
  const entry = lastOffer(service, heard)?.entry;
  const [record, another] = entry?.type === 'card' ? entry.payload.records : [];
  if (!record || another) return heard;
  const about = withoutTitle(record.title, heard);
  const isOrder =
    NO.test(about.norm) || onlyHides(about.text, heard) || correctionIn(about.text) !== about.text;
  if (about.text === heard.text || !isOrder) return heard;
  const open = stillOpen(service, heard, ['EVENT', 'TASK']);
  return meantRecords(record.title, open, heard).isExact ? heard : about;
}

/** The offers that a message accepts, or else refuses. «Добавь» cancels nothing. */
function decidedBy(service: Service, heard: Heard) {
  const offers = lastOffers(service, heard);
  const accepted = offers.filter(({ entry }) => isYes(heard, entry));
  const agrees = accepted.length > 0;
  const refused = offers.filter(({ entry }) => isRefusal(service, heard, entry));
  return { agrees, offers: agrees ? accepted : refused };
}

/** «да, добавь», «не надо» */
export function decide(service: Service, heard: Heard): Reply | null {
  const { agrees, offers } = decidedBy(service, heard);
  const row = offers.at(-1);
  if (!row) return null;
  if (agrees && cameAfter(service, heard, row)) {
    const text = 'Посмотри, верно ли я понял, и напиши «да» ещё раз.';
    return { ...sayText(heard.messageId, text), memo: { isLost: true } };
  }
  const anew = agrees && offeredAnew(service, heard, row);
  if (anew) return anew;
  const texts = offers.map((offer) => {
    const press: Press = (button) => act(service, heard.me, offer, button).result;
    const { type, payload } = offer.entry;
    return type === 'card' ? decideCard(press, agrees) : decideEdit(press, agrees, payload);
  });
  const reply = sayText(heard.messageId, [...new Set(texts)].join(' '));
  const { type, payload } = row.entry;
  const edited = { edited: row.id, isOneOfMany: texts.length > 1 };
  const memo = type === 'card' ? { decided: payload.records[0]?.title } : edited;
  return { ...reply, ...(agrees && { memo }) };
}

const RECENT = 2;

/** «Да», though something else was said since the card */
export function pointToCard(service: Service, heard: Heard): Reply | null {
  if (!/^(?:ну )?да[^а-я]*$/.test(heard.norm)) return null;
  const said = saidBefore(service, heard);
  // «Бассейн отменили», «да»
  if (said.at(-1)?.memo.steps) return null;
  const titles = said
    .slice(-RECENT)
    .filter(isOffer)
    .flatMap(({ entry }) => (entry.type === 'card' ? entry.payload.records : []))
    .map(({ title }) => title);
  const title = titles.at(-1);
  if (title === undefined) return null;
  const text = `«${title}» ещё не добавлено: нажми «Добавить» на карточке.`;
  return { ...sayText(heard.messageId, text), memo: { isLost: true } };
}

/** Somebody else has changed the record since: the «да» may not hold for what it is now. */
function offeredAnew(service: Service, heard: Heard, row: OfferRow): Reply | null {
  const { entry } = row;
  if (entry.type !== 'edit_offer' || entry.payload.bulk) return null;
  const [one, another] = entry.payload.candidates;
  const open = stillOpen(service, heard, ['EVENT', 'TASK']);
  const record = open.find(({ eventId }) => eventId === one?.eventId);
  if (!one || another || !record || !isChangedSince(service, entry, one)) return null;
  const payload = { ...entry.payload, messageId: heard.messageId };
  // They have moved it to the same day.
  const isThere = candidateNewStartsAt(payload, one) === record.startsAt;
  if (payload.operation === 'RESCHEDULE' && isThere) return null;
  act(service, heard.me, row, { action: 'edit_dismiss' });
  const first = `«${record.title}» с тех пор изменили, поэтому спрошу ещё раз.`;
  return { ...askAbout({ ...payload, candidates: [{ ...one, ...asCandidate(record) }] }), first };
}

/** «А вообще не поедем» */
const NOT_GOING =
  /^((?:[а-я]+ ){0,3})не (?:пойдем|поедем|идем|едем|пойду|поеду|успеем|сможем)(?: никуда| туда)?[^а-я]*$/;

const DROPS_CARD = /^(?:отмени|удали|убери)(?:те)? (?:эту |последнюю )?(?:запись|карточку)[^а-я]*$/;

/** Whether the offer is refused: «не надо» or, if something was to be changed, «оставь». */
function isRefusal(service: Service, heard: Heard, { type }: Offer): boolean {
  if (NO.test(heard.norm) || (type === 'card' && DROPS_CARD.test(heard.norm))) return true;
  const [notGoing, where = ''] = NOT_GOING.exec(heard.norm) ?? [];
  if (type === 'card' && notGoing && !whenIn(heard.text, heard)) {
    // «К стоматологу не пойду» is about the dentist, and not about the card.
    const open = stillOpen(service, heard, ['EVENT', 'TASK']);
    return meantRecords(where, open, heard).found.length === 0;
  }
  const thought = secondThought(service, heard);
  return thought === 'dropped' || (thought === 'kept' && type === 'edit_offer');
}

/** Whether a message refers to the last offer rather than to an earlier question. */
export const isToOffer = (service: Service, heard: Heard): boolean =>
  decidedBy(service, heard).offers.length > 0 || isToCorrect(service, heard);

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
  const result = press(bulk ? { action: 'edit_apply_all' } : { action: 'edit_apply', eventId });
  return result === 'applied' ? 'Готово.' : 'Поздно: этого уже нет.';
}
