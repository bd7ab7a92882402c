import { joinAnd } from '@/contracts/rules/joinAnd';
import { wholeWords } from '@/contracts/rules/phrase/language/words';
import { purchaseChipLabel } from '@/contracts/rules/purchaseWording';
import { canSee } from '../../members/visibility';
import type { MemberRow, PurchaseRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { type Heard, saying } from '../words/heard';
import { type Reply, sayList, sayText } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { hasWord } from '../words/sameWord';
import { asksSomething, subjectOf } from './questions';

const ASKS_LIST =
  /^(?:(?:покажи|скинь|дай|пришли|напомни),? )?(?:что (?:у нас |там |еще )?(?:в (?:списке(?: покупок)?|покупках|магазин)|(?:надо |нужно |осталось )?(?:до)?купить(?: в магазине)?|не купили)|(?:список )?(?:покуп(?:ок|ки)|(?<=список )продуктов))[^а-я]*$/;
const ASKS_BOUGHT = /^(?:а )?что (?:мы )?(?:уже )?(?:купили|куплено)[^а-я]*$/;

/** «что купить?», «список покупок», «что уже купили?», «молоко есть в списке?», «сыр купили?» */
export function tellPurchases(service: Service, message: Heard): Reply | null {
  // «Молоко есть в списке?» → «а сметана»
  const { isAboutList } = saidBefore(service, message).at(-1)?.memo ?? {};
  const isAgain = isAboutList && message.norm.startsWith('а ');
  const heard = isAgain ? saying(`${message.norm} есть в списке?`, message) : message;
  const { me, norm, messageId } = heard;
  const bought = purchasesFor(service, me).filter((row) => row.boughtAt);
  if (ASKS_BOUGHT.test(norm) && bought.length > 0) {
    const list = bought.map(purchaseChipLabel);
    return sayList(messageId, list, (shown) => `Уже куплено: ${joinAnd(shown)}.`);
  }
  const asked = ASKS_LIST.test(norm) ? [] : purchaseAsked(heard);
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

const ON_LIST = wholeWords('в (?:списке(?! (?:дел|задач|гост))|покупках)');
const IS_THERE = wholeWords('есть');
const BUYING =
  /^(?:списке|покупках|покупать|куп[а-я]+|брать|взять|взял[аи]?|записан[аоы]?|нуж(?:ен|на|но|ны))$/;

/** The words that name a purchase. None: «сколько всего в списке?» Null: it's no such question. */
function purchaseAsked(heard: Heard): string[] | null {
  const { norm } = heard;
  const isOnList = ON_LIST.test(norm);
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
  const open = named.filter((row) => !row.boughtAt);
  const list = joinAnd((open.length > 0 ? open : named).map(purchaseChipLabel));
  if (!list && !ON_LIST.test(norm)) return null;
  const state = open.length > 0 ? 'Надо купить' : 'Уже куплено';
  const text = list ? `${state}: ${list}.` : 'В списке покупок этого нет.';
  return { ...sayText(messageId, text), memo: { isAboutList: true } };
}
