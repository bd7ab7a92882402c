/*
 * Answers questions about the family's purchases, as far as the member can see them: what has been
 * bought, what is left, or whether a named thing is on the list. tellPurchases tries these in that
 * order and returns null if the message asks none of them. It also looks at what was said before,
 * because «что осталось?» or «а сметана» makes sense only after talk of purchases. An answer about
 * a named thing leaves isAboutList in its memo for that purpose.
 */
import { joinAnd } from '@/contracts/rules/joinAnd';
import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { purchaseChipLabel } from '@/contracts/rules/purchaseWording';
import { canSee } from '../../members/visibility';
import type { MemberRow, PurchaseRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { type Heard, saying } from '../words/heard';
import { type Reply, sayList, sayText } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { hasWord } from '../words/sameWord';
import { asksSomething, subjectOf } from './questions';

/**
 * The pattern spans the whole message, and only signs and digits may follow. So «что купить?» asks
 * for the list, but «что купить Лёве» doesn't.
 */
const ASKS_LIST = new RegExp(
  '^(?:(?:а|ну|покажи|скинь|дай|пришли|напомни),? )?(?:' +
    'что (?:(?:у нас|там|мы|мне|нам|еще|надо|нужно|осталось|сегодня) )*' +
    '(?:в (?:списке(?: покупок)?|покупках|магазин)|(?:до)?купить|покупаем|не купили)(?: (?:надо|нужно|сегодня|в магазине))*|' +
    '(?:список )?покуп(?:ок|ки)|список(?: продуктов)?)[^а-я]*$',
);
const SHOP = wholeWords('(?:магазин|супермаркет|аптек|рынк|рынок)[а-я]*');
/**
 * Unlike ASKS_LIST, this may follow other words, as in «заеду в магазин, что купить?».
 */
const ASKS_AT_SHOP =
  /(?:^|[\s,])что (?:(?:мне|нам|еще|там|в магазине) )*(?:купить|покупать|брать|взять|нужно|надо)(?: купить)?(?: (?:в|из) [а-я]+)?[^а-я]*$/;
/** «заеду в магазин, что купить?», but not «узнать у Кости, что взять в магазине» */
const asksAtShop = (norm: string) =>
  SHOP.test(norm) && ASKS_AT_SHOP.test(norm) && !isInfinitive(wordsOf(norm)[0] ?? '');
/** «Молоко взял» → «что ещё осталось?» */
const ASKS_REST = /^(?:а )?что (?:еще )?(?:осталось|еще)[^а-я]*$/;
const ASKS_BOUGHT = /^(?:а )?что (?:мы )?(?:уже )?(?:купили|куплено)[^а-я]*$/;

/** «что купить?», «список покупок», «что уже купили?», «молоко есть в списке?», «сыр купили?» */
export function tellPurchases(service: Service, message: Heard): Reply | null {
  // «Молоко есть в списке?» → «а сметана»
  const last = saidBefore(service, message).at(-1);
  // «Что осталось?» doesn't say of what, so it counts only if the last message dealt with
  // purchases, be it by its memo or by an offer to edit one.
  const { isAboutList, purchases } = last?.memo ?? {};
  const changed = last?.entry.type === 'edit_offer' ? last.entry.payload.candidates : [];
  const isOfList = isAboutList || purchases || changed.some(({ kind }) => kind === 'PURCHASE');
  const isAgain = isAboutList && message.norm.startsWith('а ');
  // «А сметана» becomes «а сметана есть в списке?», which purchaseAsked takes for a question about
  // the list.
  const heard = isAgain ? saying(`${message.norm} есть в списке?`, message) : message;
  const { me, norm, messageId } = heard;
  const bought = purchasesFor(service, me).filter((row) => row.boughtAt);
  // With nothing bought yet, the question goes on to the checks below.
  if (ASKS_BOUGHT.test(norm) && bought.length > 0) {
    const list = bought.map(purchaseChipLabel);
    return sayList(messageId, list, (shown) => `Уже куплено: ${joinAnd(shown)}.`);
  }
  const isRest = isOfList && ASKS_REST.test(norm);
  const isWhole = ASKS_LIST.test(norm) || asksAtShop(norm) || isRest;
  // An empty array leads to the whole list, null to no answer, and words to the purchases that
  // they name.
  const asked = isWhole ? [] : purchaseAsked(heard);
  if (!asked) return null;
  if (asked.length > 0) return tellPurchase(service, heard, asked);
  const list = stillToBuy(service, me).map(purchaseChipLabel);
  if (list.length === 0) return sayText(messageId, 'Список покупок пуст.');
  return sayList(messageId, list, (shown) => `Купить: ${joinAnd(shown)}.`);
}

export const stillToBuy = (service: Service, me: MemberRow): PurchaseRow[] =>
  purchasesFor(service, me).filter((row) => !row.boughtAt);

const purchasesFor = ({ store }: Service, me: MemberRow) =>
  store.purchases.ofFamily(me.familyId).filter((row) => canSee(me, row));

/**
 * «В списке дел», «в списке задач» and «в списке гостей» are other lists.
 */
const ON_LIST = wholeWords('в (?:списке(?! (?:дел|задач|гост))|покупках)');
const IS_THERE = wholeWords('есть');
/**
 * These words may be left in the question but name no purchase. They would fail the match with
 * titles, where each asked word has to be found.
 */
const BUYING =
  /^(?:списке|покупках|покупать|куп[а-я]+|брать|взять|взял[аи]?|записан[аоы]?|нуж(?:ен|на|но|ны)|уже)$/;

/** The words that name a purchase. None: «сколько всего в списке?» Null: it's no such question. */
function purchaseAsked(heard: Heard): string[] | null {
  const { norm } = heard;
  const isOnList = ON_LIST.test(norm);
  // The question mark may be missing: «молоко есть в списке» still counts.
  const isAsked = norm.endsWith('?') || asksSomething(norm) || (isOnList && IS_THERE.test(norm));
  if (!isAsked) return null;
  const words = subjectOf(heard).split(' ');
  const named = words.filter((word) => word && !BUYING.test(word));
  return named.length > 0 || isOnList ? named : null;
}

function tellPurchase(service: Service, heard: Heard, asked: string[]) {
  const { me, norm, messageId } = heard;
  const named = purchasesFor(service, me).filter(({ title }) =>
    asked.every((word) => hasWord(title, word)),
  );
  // If milk was bought once and is wanted again, only the open row is told. Bought rows are shown
  // when no open one matches.
  const open = named.filter((row) => !row.boughtAt);
  const list = joinAnd((open.length > 0 ? open : named).map(purchaseChipLabel));
  // «Сыр купили?» gets null if no such purchase is found, but a question that mentions the list is
  // told that it isn't there.
  if (!list && !ON_LIST.test(norm)) return null;
  const state = open.length > 0 ? 'Надо купить' : 'Уже куплено';
  const text = list ? `${state}: ${list}.` : 'В списке покупок этого нет.';
  return { ...sayText(messageId, text), memo: { isAboutList: true } };
}
