import { formatDate } from '@/contracts/rules/formats';
import { isShoppingList } from '@/contracts/rules/phrase/shopping/purchaseItems';
import { getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import type { Service } from '../../store/service';
import { askedAgain } from '../answers/askedAgain';
import { purchaseWish } from '../answers/buying';
import { daysAsked } from '../answers/daysAsked';
import { isNeverMind } from '../cards/clarifying';
import { onlyFor, stillOpen } from '../edits/candidates';
import { editExisting, namesRecord, recordNamedIn } from '../edits/editExisting';
import { join } from '../edits/join';
import { isMoment } from '../edits/moving';
import { askAbout } from '../edits/offers';
import { REMINDER_ALONE } from '../edits/usualWords';
import { type Heard, saying, whenIn } from '../words/heard';
import { askWhich, notice, type Reply, sayText } from '../words/reply';
import { type SaidRow, saidBefore } from '../words/saidBefore';
import { withoutTitle } from '../words/sameWord';
import { secondThought } from './secondThoughts';
import { asksBack, BROUGHT_BACK, bringBack, confirmedBy, takeBack, undoLast } from './takingBack';
import { remindThen } from './whenToRemind';

// Orders that name no record refer to the one that was mentioned last.

const ORDER =
  /^(перенеси|передвинь|сдвинь|отмени|удали|убери)(?:те)?(?:\s(?:его|е[её]|это))?(\s(?:на|в)\s.+|[\s.!]*)$/is;
const MOVE = /^(?:перенеси|передвинь|сдвинь)/i;
const ALL_OF_IT = /^((?:отмени|удали|перенеси)(?:те)?\sвс[её])([\s.!]*$|,?\s(?:на|кроме)\s.+)/is;
const FORGOTTEN =
  /^(?:(?:ой|нет|а|только)[\s,]+)*(.+) (?:забыл[аи]?|не (?:купил|взял)[аи]?)(?: купить)?[.!]*$/;
/** «Да, убери», though it is done already */
const SAYS_AGAIN = /^да[^а-я]+(?:удали|убери|отмени|отметь|перенеси)(?:те)?[^а-я]*$/;
const RECENT = 3;

/** «отмени», «перенеси на 15», «отмени всё» */
export function orderAboutLast(service: Service, heard: Heard): Reply | null {
  const said = saidBefore(service, heard).slice(-RECENT);
  const last = said.at(-1);
  const complete =
    last && (completeOrder(service, heard, last) ?? orderAboutDay(service, heard, last));
  if (complete) return complete;
  const dated = last && onListedDay(service, heard, last);
  if (dated) return editExisting(service, dated);
  if (asksBack(heard.norm)) return bringBack(service, heard);
  // «Отмени», said to several records, isn't about the one that was mentioned before them.
  const spokenOf = said.findLast((row) => row.memo.toTakeOver || recordsOf(row).length > 0);
  const name = spokenOf && subjectOf(service, spokenOf, heard);
  const added = name && addTo(service, heard, name);
  if (added) return added;
  const [, order, to = ''] = ORDER.exec(heard.text) ?? [];
  if (!order) return last ? thinkAgain(service, heard, last) : null;
  // «Отмени в четверг бассейн» names a record.
  if (to.trim() && !isMoment(to.trim(), heard)) return null;
  const undone = !to.trim() && !MOVE.test(order) ? undoLast(service, heard) : null;
  if (undone) return undone;
  if (name) return editExisting(service, saying(`${order} ${name}${to}`, heard));
  return { ...askWhich(heard), memo: { order, to } };
}

/** «Напомни за час» or «добавь Костю» */
function addTo(service: Service, heard: Heard, name: string): Reply | null {
  const wish = heard.text.replace(/^и\s/i, '');
  return REMINDER_ALONE.test(wish)
    ? editExisting(service, saying(`${wish} до ${name}`, heard))
    : join(service, saying(`${wish} на ${name}`, heard));
}

/**
 * «На пятницу», «послезавтра» or «на час позже», said to «На когда перенести?», and «стоматолога»,
 * said to «Что именно?»
 */
function completeOrder(service: Service, heard: Heard, { memo }: SaidRow): Reply | null {
  const { toMove, toRemind, order, to } = memo;
  // «Не надо» takes the question back, while «молоко не надо» is about the list.
  if ((toMove || toRemind) && isNeverMind(heard) && !namesRecord(service, heard)) {
    return notice(heard, { reason: 'clarification_canceled' });
  }
  if (toRemind) return remindThen(service, heard, toRemind);
  // «18» is an hour here.
  const answer = heard.text.replace(/^\d{1,2}$/, 'на $&');
  const isWhen = /^(?:на|в)\s/i.test(answer) && whenIn(answer, heard);
  if (toMove && (isWhen || isMoment(answer, heard))) {
    return editExisting(service, saying(`перенеси ${toMove} ${answer}`, heard));
  }
  if (!order) return null;
  // After «купила», only what there is to buy tells what is done.
  const isBought = isShoppingList(heard.text) && !purchaseWish(heard);
  if (order === 'отметь' && !isBought) return null;
  const reply = editExisting(service, saying(`${order} ${heard.text}${to}`, heard));
  return reply?.delivery.type === 'edit_offer' ? reply : null;
}

/** «Отмени бассейн», said after «Что в четверг?», is about Thursday's lesson. */
function onListedDay(service: Service, heard: Heard, { entry }: SaidRow): Heard | null {
  const [said = ''] = heard.text.split(/(?=\sна\s)/i);
  if (entry.type !== 'answer' || whenIn(said, heard)) return null;
  const next = recordNamedIn(service, heard);
  const [listed, another] = entry.payload.events.filter(({ title }) => title === next?.title);
  const isOther = next?.seriesId && listed?.startsAt !== next.startsAt;
  if (!isOther || !listed?.startsAt || another) return null;
  const day = ` ${dateOf(listed.startsAt, heard)}`;
  return saying(said + day + heard.text.slice(said.length), heard);
}

/** «Отмени всё», said after «Что завтра у Лизы?», is about what he has listed. */
function orderAboutDay(service: Service, heard: Heard, { entry }: SaidRow): Reply | null {
  const [, all, rest] = ALL_OF_IT.exec(heard.text) ?? [];
  if (!all || entry.type !== 'answer') return null;
  const question = service.store.chat.get(entry.payload.messageId)?.entry;
  const asked = question?.kind === 'user' ? daysAsked(saying(question.text, heard)) : null;
  const count = asked ? Math.round((asked.to - asked.from) / MS_PER_DAY) : 0;
  // More than a weekend is too much to cancel in so few words.
  if (!asked || count > 2) {
    return sayText(heard.messageId, `За какой день? Например: «${all} завтра».`);
  }
  // Noon is on the right day even when the clocks change.
  const days = Array.from({ length: count }, (_, at) =>
    formatDate(asked.from + (at + 0.5) * MS_PER_DAY, heard.timeZone),
  );
  const reply = editExisting(service, saying(`${all} ${days.join(' и ')}${rest}`, heard));
  if (reply?.delivery.type !== 'edit_offer') return reply;
  const { events } = entry.payload;
  const payload = onlyFor(reply.delivery.payload, ({ title, startsAt }) =>
    events.some((one) => one.title === title && one.startsAt === startsAt),
  );
  return payload ? askAbout(payload) : askWhich(heard);
}

/** «Ой, верни как было», «хотя не, оставь»: said after something was done. */
function thinkAgain(service: Service, heard: Heard, last: SaidRow): Reply | null {
  const isDone = last.memo.steps ?? last.memo.edited;
  if (isDone && SAYS_AGAIN.test(heard.norm)) return sayText(heard.messageId, 'Готово.');
  const unticked = untick(service, heard, last);
  if (unticked || !isRegretted(service, heard, last)) return unticked;
  const undone = takeBack(service, heard, last, BROUGHT_BACK);
  if (undone) return undone;
  const { decided, added } = last.memo;
  // «Добавил» follows the card.
  const card = decided ? saidBefore(service, heard).at(-2) : added?.length ? last : undefined;
  const name = (card && subjectOf(service, card, heard)) ?? decided;
  return name ? editExisting(service, saying(`отмени ${name}`, heard)) : null;
}

/** «Ой, гречку забыла», after «всё купила» */
function untick(service: Service, heard: Heard, last: SaidRow): Reply | null {
  const [, forgotten] = FORGOTTEN.exec(heard.norm) ?? [];
  const { entry } = confirmedBy(service, last) ?? last;
  const isTicked = entry.type === 'edit_offer' && entry.payload.operation === 'COMPLETE';
  return forgotten && isTicked ? bringBack(service, saying(`верни ${forgotten}`, heard)) : null;
}

/** «Хотя не, оставь», «нет, молоко не купила» */
function isRegretted(service: Service, heard: Heard, last: SaidRow): boolean {
  const [{ title = '' } = {}] = recordsOf(last);
  const isNew = last.entry.type === 'card' || last.entry.type === 'notice';
  // But after «убери молоко», «молоко не надо» only says the same again.
  const isDenied = secondThought(service, withoutTitle(title, heard)) === 'kept';
  const thought = isDenied ? 'kept' : secondThought(service, heard);
  return thought === 'dropped' || (thought === 'kept' && !isNew);
}

const recordsOf = ({ entry }: SaidRow) =>
  (entry.type === 'card' && entry.payload.records) ||
  (entry.type === 'edit_offer' && entry.payload.candidates) ||
  (entry.type === 'answer' && entry.payload.events) ||
  [];

/**
 * The title of the only record that an entry is about, with its day if others have the same name. Of
 * lessons, it is the next one.
 */
export function subjectOf(service: Service, row: SaidRow, heard: Heard): string | undefined {
  // «Отмени», said to «Кто вместо?»
  if (row.memo.toTakeOver) return service.store.events.get(`${row.memo.toTakeOver}`)?.title;
  const [only, ...others] = recordsOf(row);
  if (!only || others.some(({ title }) => title !== only.title)) return undefined;
  const open = stillOpen(service, heard, ['EVENT', 'TASK']);
  const namesakes = open.filter(({ title }) => title === only.title);
  const isThere = namesakes.some(({ startsAt }) => startsAt === only.startsAt);
  if (namesakes.length < 2 || !isThere || !only.startsAt) return only.title;
  return `${only.title} ${dateOf(only.startsAt, heard)}`;
}

/** «6.03» */
function dateOf(startsAt: string, { timeZone }: Heard): string {
  const { day, month } = getZonedParts(startsAt, timeZone);
  return `${day}.${String(month).padStart(2, '0')}`;
}

/**
 * Whether «верни», «нет, на среду» or «бабушка» is about what was said or done last, and not an
 * answer to a question that was asked earlier.
 */
export function isToLast(service: Service, heard: Heard, question: SaidRow): boolean {
  const last = saidBefore(service, heard).at(-1);
  if (!last || last.id === question.id) return false;
  const when = whenIn(heard.text, heard);
  // «Кто вместо?»
  if (last.memo.toTakeOver) return !when;
  // «На когда перенести?», «Когда напомнить?»
  const isAsked = last.memo.toMove || last.memo.toRemind;
  if (isAsked && (isMoment(heard.text, heard) || isNeverMind(heard))) return true;
  // «Что в пятницу?», «а в субботу?», but not «а в субботу в 10»
  const asks = /^а\s|\?$/.test(heard.norm) && !when?.hasTime;
  if (asks && askedAgain(service, heard) !== heard) return true;
  const isDone = ['card', 'edit_offer', 'notice'].includes(last.entry.type);
  return asksBack(heard.norm) || (isDone && /^(?:ой|нет)[\s,]/.test(heard.norm));
}
