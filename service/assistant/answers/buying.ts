/*
 * Reads a message as things to buy, puts them on the family's list and tells what came of it. An
 * amount said by itself is tried first, then an explicit wish, then a bare list, and buy returns
 * null if none of them yields a purchase. Each item passes through putOnList, which adds a row or
 * changes the amount of a listed one, and tellStored sums up the results. The memo it leaves lets
 * justNamed work out later what «2 пачки» is about.
 */
import { MAX_MESSAGE_RECORDS } from '@/contracts/chat/constants';
import type { NoticeItem } from '@/contracts/chat/notices';
import { joinAnd } from '@/contracts/rules/joinAnd';
import { isSameName } from '@/contracts/rules/nameKey';
import { splitErrands } from '@/contracts/rules/phrase/errands';
import { emojiAfter, withoutEnding } from '@/contracts/rules/phrase/language/ending';
import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import { isReport } from '@/contracts/rules/phrase/reports';
import { readPrivacy } from '@/contracts/rules/phrase/secret/onlyForMe';
import {
  correctedAmount,
  isShoppingList,
  missingGoods,
  purchaseItems,
} from '@/contracts/rules/phrase/shopping/purchaseItems';
import {
  purchaseOpening,
  undatedPurchaseOpening,
} from '@/contracts/rules/phrase/shopping/purchaseOpening';
import { isReference } from '@/contracts/rules/phrase/toRemember';
import {
  quantityOfDetails,
  quantityText,
  splitPurchaseQuantity,
} from '@/contracts/rules/purchaseWording';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import type { EventVisibility } from '@/contracts/values';
import { addPurchase } from '../../lists/purchases';
import { canSee } from '../../members/visibility';
import type { EventRow, PurchaseRow } from '../../store/rows';
import type { Service } from '../../store/service';
import {
  asTitle,
  calledIn,
  clausesIn,
  type Heard,
  saying,
  whenIn,
  withoutWhen,
} from '../words/heard';
import { notice, type Reply, sayText } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { kitOf } from './kits';
import { plansOf } from './plans';
import { asksSomething } from './questions';

const WISHES = [
  /^(?:(?:добавь|запиши)(?:те)? )?в (?:список(?: покупок)?|покупки)[\s:]+(.+)$/is,
  /^(?:добавь|запиши)(?:те)? (.+) в (?:список(?: покупок)?|покупки)[.!]*$/is,
];
/** What a message explicitly puts on the shopping list: «купи хлеб», «добавь молоко в список». */
export function purchaseWish(heard: Heard): string | undefined {
  const { text } = heard;
  const openingOf = whenIn(text, heard) ? purchaseOpening : undatedPurchaseOpening;
  const opening = openingOf(normalizePhrase(text));
  // The opening is measured in the normalized phrase but cut from the typed text, so normalizing
  // must not change the length of that part.
  const toBuy = opening && text.slice(opening.length);
  return toBuy || WISHES.map((words) => words.exec(text)?.[1]).find(Boolean);
}

/**
 * Takes off several such words in a row: «и ещё добавь хлеб» becomes «хлеб».
 */
const MORE = /^(?:(?:и|ещ[её]|(?:добавь|запиши)(?:те)?)[\s:]+)+/i;

const VERB_LAST = /\s(?:купи(?:ть|те)?|возьми(?:те)?|захвати(?:те)?)[.!]*$/i;
const AGAIN = /\s(?:(?:опять|снова|уже|тоже|почти|совсем)(?=\s|$)|забыл[аи]?(?=\s))/gi;

/** «Запиши рецепт блинов: 2 яйца, мука» */
const isNoted = (text: string) => isReference(text.replace(/^запиши(?:те)?\s/i, ''));
const REMOVES = /^(?:убери|удали|вычеркни|отмени)(?:те)?\s|\s(?:убери|удали|вычеркни)$/i;

/** A list without a leading «купи»: «Молоко, хлеб», «нужны бананы», «хлеб купи». */
function bareList(heard: Heard) {
  const { text: typed } = heard;
  // These checks come before the parsing, because reports, notes, removals and questions may name
  // goods as well.
  if (isReport(typed) || isNoted(typed) || REMOVES.test(typed) || asksSomething(heard.norm)) {
    return null;
  }
  const said = heard.text.replace(MORE, '').replace(AGAIN, '');
  const text = correctedAmount(said) ?? said;
  // One clause that names no goods rejects them all, so half of a mixed message is never put on
  // the list.
  const clauses = clausesIn(text).map((clause) => goodsIn(clause.replace(MORE, ''), heard));
  const inClauses = clauses.every(Boolean) ? clauses.join(', ') : null;
  return goodsIn(text, heard) ?? inClauses ?? thingToBuy(saying(text, heard));
}

function goodsIn(said: string, heard: Heard) {
  const list = said.replace(VERB_LAST, '');
  return missingGoods(list, calledIn(heard)) ?? (isShoppingList(list) ? list : null);
}

const NO_THING =
  /^(?:$|напомни|забы|хо[чт]|надо|нужно|не|как|где|что|когда|кто|можно|давай|буд|пора|мо[гж])/i;

/** In «Мама, хлеб купи» the first word isn't a purchase. */
function withoutAddress(text: string, heard: Heard) {
  // «Мама, хлеб купи» splits into «Мама» and «хлеб купи». The first word is dropped only if it
  // matches a name or alias.
  const [, first = '', rest = ''] = /^([а-яё]+),?\s(.+)$/is.exec(text) ?? [];
  const names = calledIn(heard).flatMap(({ displayName, aliases }) => [displayName, ...aliases]);
  return names.some((name) => isSameName(name, first)) ? rest : text;
}

/** «Лизе сандалии купить» */
function thingToBuy(heard: Heard) {
  const [, thing = ''] =
    /^(.+)\sкупи(?:ть|те)?[.!]*$/is.exec(withoutAddress(heard.text, heard)) ?? [];
  const words = wordsOf(thing);
  // Up to four words count as a thing. An infinitive among them means an action, and a date,
  // checked next, means a plan; neither is bought.
  const isThing = words.length < 5 && !NO_THING.test(thing) && !words.some(isInfinitive);
  return isThing && !whenIn(thing, heard) ? thing : null;
}

const ON_THE_WAY = /\s(?:по (?:дороге|пути)(?: домой)?|на обратном пути)[.!]*$/i;
const FOR_PEOPLE = /\s+на ([1-9]\d?) человека?(?![а-яё])/i;
/**
 * The word needs at least four letters, so the tea in «печенье к чаю» isn't looked up as a record.
 */
const FOR_RECORD = /\s+ко?\s+([а-яё]{4,})[.!]?$/i;

/** «…к утреннику»: the next record with that name. */
function recordNamed(service: Service, { me, now }: Heard, list: string) {
  const [, word] = FOR_RECORD.exec(list) ?? [];
  if (!word) return undefined;
  // Dropping the last letter bridges the case ending: «утреннику» becomes «утренник», which begins
  // the title «Утренник».
  const stem = normalizePhrase(word).slice(0, -1);
  return plansOf(service, me).find(
    ({ title, startsAt }) => new Date(startsAt) >= now && normalizePhrase(title).startsWith(stem),
  );
}

/**
 * The purchase that «2 пачки» is about: the one that was spoken of last, or else added last.
 * Undefined if there were several.
 */
function justNamed(service: Service, heard: Heard): PurchaseRow | undefined {
  const { store } = service;
  const { me, now } = heard;
  const since = new Date(now.getTime() - 10 * MS_PER_MINUTE).toISOString();
  const listed = store.purchases
    .ofFamily(me.familyId)
    .filter((one) => !one.boughtAt && canSee(me, one));
  const added = listed.findLast((one) => one.authorMemberId === me.id && one.createdAt > since);
  const last = saidBefore(service, heard).at(-1);
  const [id, another] = last?.memo.purchases ?? [];
  // The purchase that the last reply spoke of wins only if that reply isn't older than the
  // member's latest addition, or than ten minutes if there is none. ISO times in the same format
  // compare correctly as strings.
  if (!id || !last || last.entry.createdAt < (added?.createdAt ?? since)) return added;
  return another ? undefined : listed.find((one) => one.id === id);
}

/** «2 пачки» */
function amountOfLatest(service: Service, heard: Heard, amount: string): Reply {
  const latest = justNamed(service, heard);
  if (!latest) {
    return sayText(heard.messageId, `Чего именно? Напиши вместе, например: «Масло ${amount}».`);
  }
  // The old amount leaves the title first; otherwise «3 литра» would be appended to «Лимонад 2 л».
  // The row's visibility is passed on, so a private purchase is looked for as a private one.
  const { title, visibility } = withAmountApart(service, latest);
  return tellStored(heard, [putOnList(service, heard, `${title} ${amount}`, { visibility })]);
}

/** «купить молоко 2 л, хлеб и яблоки», «купить всё для борща на 4 человека» */
export function buy(service: Service, heard: Heard): Reply | null {
  const { text: typed, isPrivate } = readPrivacy(heard.text, calledIn(heard));
  const text = withoutEnding(typed);
  const wish = saying(text, heard);
  const amount = quantityText(text);
  if (amount) return amountOfLatest(service, heard, amount);
  const said = purchaseWish(wish) ?? bareList(wish);
  // «Куплю завтра» names nothing.
  const isOnlyWhen = said && whenIn(said, heard) && !withoutWhen(said, heard);
  // «Купить хлеб и забрать Мишу в 17» gets a card with both.
  if (!said || isOnlyWhen || splitErrands(text, calledIn(heard))) return null;
  const [, people] = FOR_PEOPLE.exec(said) ?? [];
  // Both phrases are removed before the record is looked up, because that pattern matches only at
  // the end: «шарики к утреннику по дороге» must first lose its last two words.
  const list = said.replace(FOR_PEOPLE, '').replace(ON_THE_WAY, '');
  const record = recordNamed(service, heard, list);
  // The ending is cut only when a record was found. Otherwise it belongs to the name of the
  // purchase.
  const things = record ? list.replace(FOR_RECORD, '') : list;
  const wanted = (things + emojiAfter(typed))
    .split('\n')
    .flatMap((line) => purchaseItems(line, calledIn(heard)))
    .map(asTitle)
    .filter(Boolean)
    .slice(0, MAX_MESSAGE_RECORDS);
  if (wanted.length === 0) return null;

  // Purchases for a private record are private: the list must not give away what it is about.
  const visibility = isPrivate || record?.visibility === 'PRIVATE' ? 'PRIVATE' : undefined;
  const stored = wanted.map((one) => putOnList(service, heard, one, { visibility, record }));
  return tellStored(heard, stored, { record, people });
}

type Stored = { purchase: PurchaseRow; alreadyListed: boolean; before?: PurchaseRow };

function tellStored(
  heard: Heard,
  stored: Stored[],
  { record, people }: { record?: EventRow; people?: string } = {},
): Reply {
  const items = stored.map(
    ({ purchase: { id, title, details, eventId, visibility: shownTo } }): NoticeItem => ({
      id,
      title,
      ...(details && { details }),
      ...(shownTo === 'PRIVATE' && {
        details: [details, 'видно только тебе'].filter(Boolean).join(', '),
      }),
      ...(record && eventId === record.id && { forRecord: record.title }),
      ...(kitOf(title) && { kit: true }),
    }),
  );
  const added = stored.filter((one) => !one.alreadyListed);
  // An amended row was already listed, so an item counts either as added or as amended, not as
  // both.
  const amended = stored.filter((one) => one.before);
  const written = [...added, ...amended].map(({ purchase }) => purchase);
  // A kit gets the full notice even if nothing was written, as its item is what the button for
  // expanding refers to.
  if (written.length === 0 && !items.some(({ kit }) => kit)) {
    const text = `Уже в списке: ${joinAnd(items.map(({ title }) => title))}.`;
    return { ...sayText(heard.messageId, text), memo: { purchases: items.map(({ id }) => id) } };
  }
  return notice(
    heard,
    { reason: 'purchase_stored', items, ...(people && { people: Number(people) }) },
    {
      purchases: added.map(({ purchase }) => purchase.id),
      amended: amended.flatMap(({ before }) => before ?? []),
      written,
    },
  );
}

/** Typed into the list itself, «Лимонад 2 л» has its amount in the title. */
function withAmountApart({ store }: Service, row: PurchaseRow): PurchaseRow {
  const { title, quantity } = splitPurchaseQuantity(row.title);
  // Details that are already there are kept, and the title then stays as typed.
  return quantity && !row.details ? store.purchases.put({ ...row, title, details: quantity }) : row;
}

/**
 * Adds a purchase, or changes its amount: if the list has two litres of milk, «молоко 5 л» makes
 * them five.
 */
function putOnList(
  service: Service,
  { me, norm }: Heard,
  wanted: string,
  { visibility, record }: { visibility?: EventVisibility; record?: EventRow },
): Stored {
  const { title, quantity } = splitPurchaseQuantity(wanted);
  const isIt = (one: PurchaseRow) => isSameName(splitPurchaseQuantity(one.title).title, title);
  for (const one of service.store.purchases.ofFamily(me.familyId)) {
    // Amounts are moved out of matching titles before the purchase is added, so «Лимонад 2 л» is
    // already stored as «Лимонад» when the new one arrives. Bought rows and rows hidden from this
    // member are left alone.
    if (!one.boughtAt && canSee(me, one) && isIt(one)) withAmountApart(service, one);
  }
  const listed = addPurchase(service, me, { title, details: quantity, visibility }, record?.id);
  const { purchase: before, alreadyListed } = listed;
  // A new row already has its amount. With no amount said, or the same one, there is nothing to
  // change, and without a before the item counts as simply listed.
  if (!alreadyListed || !quantity || before.details === quantity) return listed;
  // A child doesn't change how much the parents want.
  if (me.profile.role === 'CHILD' && before.authorMemberId !== me.id) return listed;
  // Details may also be a remark rather than an amount. A remark is kept behind the new amount,
  // while an old amount is replaced.
  const isAmount = before.details === null || quantityOfDetails(before.details) !== null;
  // «Молоко не 2, а 3», if the list has two litres
  const [, unit] = (isAmount && !norm.includes('шт') && before.details?.split(' ')) || [];
  // A bare number is read as pieces, so «3 шт» takes over the listed unit: with «2 л» before, it
  // becomes «3 л». A message that says «шт» itself keeps it.
  const amount = unit ? quantityText(quantity.replace(/шт$/, unit)) : quantity;
  const details = isAmount ? amount : `${quantity}, ${before.details}`;
  // The row as it was goes along in before, since the memo needs the old amount after the new one
  // is stored.
  return { alreadyListed, before, purchase: service.store.purchases.put({ ...before, details }) };
}
