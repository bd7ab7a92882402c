import type { EditOfferPayload, EditOperation } from '@/contracts/chat/editOffers';
import { MONTH } from '@/contracts/rules/phrase/day/dayWords';
import { WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { matchRepeat } from '@/contracts/rules/phrase/when/matchRepeat';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import { needsCheckOf } from '../../records/taskDone';
import type { Service } from '../../store/service';
import { asTitle, clausesIn, type Heard, leaveOut, saying } from '../words/heard';
import { askWhich, notice, type Reply, sayText } from '../words/reply';
import { stillOpen } from './candidates';
import { kindIn } from './described';
import { type EditWish, editWishesIn, isDenied, isGuess } from './editWish';
import { meantRecords } from './meantRecords';
import { spelledAnew } from './misspelt';
import { readMove } from './moving';
import { applyAtOnce, askAbout, offerOf } from './offers';
import { remindsOthers } from './remindsOthers';
import { giveTo, isErrand } from './takeOver';
import { isMild } from './usualWords';

/** «перенеси стоматолога на четверг», «отмени все бассейны», «утренник отменяется» */
export function editExisting(service: Service, heard: Heard): Reply | null {
  const wishes = editWishesIn(heard.text);
  const otherDays = fromThenOn(service, heard) ?? toOtherDays(service, heard, wishes);
  if (otherDays) return otherDays;
  const found = offersFor(service, heard, wishes);
  const exact = found.find(({ offer }) => !offer.approximate);
  if (exact) return carryOut(service, heard, exact);
  const isMove = wishes.some(({ operation }) => operation === 'RESCHEDULE');
  const inClause = isMove ? null : offerInClause(service, heard);
  const handedOver = inClause && giveInstead(service, heard, inClause);
  if (handedOver) return handedOver;
  const near = inClause ?? found.find(({ wish }) => !isGuess(wish) || wish.isCorrection)?.offer;
  if (near) return askAbout(near);
  const misspelt = offerMisspelt(service, heard);
  if (misspelt) return askAbout(misspelt);
  return notFound(service, heard, wishes.length > 0 ? wishes : wishesInClauses(heard));
}

/** «Отминити сабрание» is an order, too, but a misspelt one is always confirmed first. */
function offerMisspelt(service: Service, heard: Heard): EditOfferPayload | undefined {
  const open = stillOpen(service, heard, ['EVENT', 'TASK', 'PURCHASE', 'NOTE']);
  const text = spelledAnew(heard.text, open);
  if (text === heard.text) return undefined;
  const wishes = editWishesIn(text).filter((wish) => !isGuess(wish));
  return offersFor(service, saying(text, heard), wishes).find(({ offer }) => !offer.approximate)
    ?.offer;
}

const TWO_DAYS = new RegExp(
  `(?:(?:на|во?)\\s)?${WEEKDAY}\\s(?:и|плюс)\\s(?:во?\\s)?${WEEKDAY}(?![а-я])`,
);
const SINCE = /\sсо?\s+(?:\d{1,2}\s+)?[а-яё]+$/i;

const THEN = `со?\\s(?:следующей\\sнедели|понедельника|${MONTH})`;
/** «Со следующей недели бассейн в 18», «бассейн с апреля в 18» */
const FROM_THEN = new RegExp(`^(?:${THEN}\\s(.+?)|(.+?)\\s${THEN})\\s(в\\s\\d.*)$`, 'i');

function fromThenOn(service: Service, heard: Heard): Reply | null {
  const [, after, before] = FROM_THEN.exec(heard.text) ?? [];
  const name = after ?? before;
  if (!name) return null;
  const { found, isExact, isNamed } = meantRecords(
    name,
    stillOpen(service, heard, ['EVENT']),
    heard,
  );
  if (!found[0]?.seriesId || !isExact || !isNamed) return null;
  const how = 'Открой первое занятие с новым временем и поправь его вместе со следующими.';
  return sayText(heard.messageId, `«${found[0].title}» с будущего дня не переношу. ${how}`);
}

/** «Бассейн теперь по вторникам и четвергам с апреля» */
function toOtherDays(service: Service, heard: Heard, wishes: EditWish[]): Reply | null {
  for (const { operation, name, among } of wishes) {
    const norm = normalizePhrase(name);
    const days = matchRepeat(norm)?.said ?? TWO_DAYS.exec(norm)?.[0];
    if (operation !== 'RESCHEDULE' || !days) continue;
    const rest = leaveOut(name, [days]).replace(SINCE, '');
    const { found, isExact, isNamed } = meantRecords(rest, stillOpen(service, heard, among), heard);
    if (!found[0] || !isExact || !isNamed) continue;
    const where = `Другие дни для «${found[0].title}» выбери в самой записи, в «Повторе».`;
    return sayText(heard.messageId, `Переношу только по одному занятию. ${where}`);
  }
  return null;
}

type Found = { wish: EditWish; offer: EditOfferPayload; isVague: boolean };

function carryOut(service: Service, heard: Heard, { wish, offer, isVague }: Found): Reply {
  const refusal = remindsOthers(service, heard, offer);
  if (refusal) return refusal;
  const [only] = offer.candidates;
  // «Бассейн теперь в 18» may mean all later lessons as well.
  const isLasting = wish.isLasting && only?.seriesId;
  // «Кружок отменили» isn't about the task «Оплатить кружок».
  const isTaskChange = only?.kind === 'TASK' && ['CANCEL', 'RESCHEDULE'].includes(wish.operation);
  const isAsked =
    wish.manner === 'asks' || wish.manner === 'doubt' || isVague || isLasting || isTaskChange;
  return isAsked && !isForCheck(service, heard, offer)
    ? askAbout(offer)
    : applyAtOnce(service, heard, offer);
}

/** «Тренер заболел, бассейна сегодня не будет» */
function offerInClause(service: Service, heard: Heard): EditOfferPayload | undefined {
  // In «Лёва болеет, отмени всё» the clause alone doesn't tell whose records are meant.
  return offersFor(service, heard, wishesInClauses(heard)).find(
    ({ offer }) => !offer.approximate && !offer.bulk,
  )?.offer;
}

/** «Лизу забирать не надо, бабушка заберёт»: the errand stays, but is the grandmother's. */
function giveInstead(service: Service, heard: Heard, { operation, candidates }: EditOfferPayload) {
  const [id, another] = candidates.map(({ eventId }) => eventId);
  const errand = stillOpen(service, heard, ['EVENT', 'TASK']).find(({ eventId }) => eventId === id);
  if (operation !== 'CANCEL' || another || !errand || !isErrand(errand)) return null;
  const given = clausesIn(heard.norm).map((clause) => giveTo(service, heard, errand, clause));
  return given.find(Boolean);
}

function wishesInClauses({ text }: Heard): EditWish[] {
  const clauses = clausesIn(text);
  // «Если дождь, бассейна не будет»
  const isOpen = (clause: string) => clauses.every((one) => one === clause || !isDenied(one));
  return clauses.length > 1 ? clauses.filter(isOpen).flatMap(editWishesIn) : [];
}

/** «Отметь уроки», said by a child, needs no confirmation: an adult will check the task anyway. */
function isForCheck(
  { store }: Service,
  { me }: Heard,
  { operation, candidates }: EditOfferPayload,
) {
  const task = store.events.get(candidates[0]?.eventId ?? '');
  return operation === 'COMPLETE' && task !== undefined && needsCheckOf(me, task);
}

const offersFor = (service: Service, heard: Heard, wishes: EditWish[]): Found[] =>
  wishes.flatMap((wish) => offerFor(service, heard, wish) ?? []);

/** The change of existing records that a message asks for, if it names them exactly. */
export const offerNamedIn = (service: Service, heard: Heard, operation?: EditOperation) =>
  offersFor(service, heard, editWishesIn(heard.text)).find(
    ({ offer }) => !offer.approximate && (!operation || offer.operation === operation),
  )?.offer;

/** The existing record that a message names: «Отмени бассейн» does, «перенеси на 18» doesn't. */
export const recordNamedIn = (service: Service, heard: Heard, operation?: EditOperation) =>
  offerNamedIn(service, heard, operation)?.candidates[0];

export const namesRecord = (service: Service, heard: Heard): boolean =>
  recordNamedIn(service, heard) !== undefined;

function offerFor(service: Service, heard: Heard, wish: EditWish): Found | null {
  const { operation, changes, name } = wish;
  const newOffsetsMin =
    operation === 'REMINDER' ? (wish.value ? parseReminderOffsetsMin(wish.value) : []) : null;
  if (operation === 'REMINDER' && !newOffsetsMin) return null;

  const open = stillOpen(service, heard, amongWhich(wish));
  const move = operation === 'RESCHEDULE' ? readMove(name, open, heard) : null;
  if (operation === 'RESCHEDULE' && !move) return null;
  const meant = move?.meant ?? meantRecords(name, open, heard);
  // «Папы завтра не будет» cancels nothing.
  if (isGuess(wish) && !meant.isNamed) return null;
  // «На следующей неделе хора не будет» means all lessons of that week.
  const isAll = meant.isAll || (operation === 'CANCEL' && meant.isSeries);
  const change = { operation, changes, newOffsetsMin, ...move?.to };
  const offer = offerOf(heard, change, { ...meant, isAll });
  return offer && { wish, offer, isVague: meant.isVague };
}

/**
 * The kinds of records to search. An order may name one: «Удали все заметки», «удали задачу полить
 * цветы».
 */
function amongWhich({ name, among, manner }: EditWish) {
  const kind = kindIn(name);
  if (!kind) return among;
  return manner === 'asks' || among.includes(kind) ? [kind] : [];
}

function notFound(service: Service, heard: Heard, wishes: EditWish[]): Reply | null {
  const looked = wishes.map((wish) => {
    const open = stillOpen(service, heard, amongWhich(wish));
    return { wish, ...meantRecords(wish.name, open, heard) };
  });
  // «Надо перенести маникюр» is an order, too, if there is such a record.
  const order = looked.find(
    ({ wish, isExact }) => !isGuess(wish) || (isExact && isMild(heard.text)),
  );
  const [one] = order?.found ?? [];
  if (order?.wish.operation === 'RESCHEDULE' && order.isNamed && one) {
    const question = sayText(heard.messageId, `На когда перенести «${one.title}»?`);
    return { ...question, memo: { toMove: one.title } };
  }
  // «Бассейна в среду не будет», where there is none on Wednesdays
  const namesake = looked.find((one) => one.namesake)?.namesake;
  if (namesake) {
    const text = `На это время записи «${namesake.title}» нет — ничего не меняю.`;
    return sayText(heard.messageId, text);
  }
  if (!order) return null;
  if (!order.isNamed && !order.isAll) {
    return askWhich(heard);
  }
  const items = [{ id: heard.messageId, title: asTitle(order.wish.name) || heard.text }];
  return notice(heard, { reason: 'edit_not_found', items });
}
