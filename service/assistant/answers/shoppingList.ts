import { joinAnd } from '@/contracts/rules/joinAnd';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { purchaseChipLabel } from '@/contracts/rules/purchaseWording';
import { canSee } from '../../members/visibility';
import type { MemberRow, PurchaseRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { type Reply, sayList, sayText } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { isSameWord } from '../words/sameWord';
import { asksSomething, subjectOf } from './questions';

const ASKS_LIST =
  /^(?:(?:покажи|скинь|дай|пришли) )?(?:что (?:у нас |там |еще )?(?:в (?:списке(?: покупок)?|покупках|магазин)|(?:надо |нужно |осталось )?(?:до)?купить(?: в магазине)?|не купили)|(?:список )?(?:покуп(?:ок|ки)|(?<=список )продуктов))[^а-я]*$/;

/** «что купить?», «список покупок», «молоко есть в списке?», «сыр купили?» */
export function tellPurchases(service: Service, heard: Heard): Reply | null {
  const { me, norm, messageId } = heard;
  // «Молоко есть в списке?» → «а сметана»
  const { isAboutList } = saidBefore(service, heard).at(-1)?.memo ?? {};
  const isAgain = isAboutList === true && norm.startsWith('а ');
  const asked = ASKS_LIST.test(norm) ? [] : purchaseAsked(heard, isAgain);
  if (!asked) return null;
  if (asked.length > 0) return tellPurchase(service, heard, asked, isAgain);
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
function purchaseAsked(heard: Heard, isAgain: boolean): string[] | null {
  const { norm } = heard;
  const isOnList = isAgain || ON_LIST.test(norm);
  const isAsked =
    isAgain || norm.endsWith('?') || asksSomething(norm) || (isOnList && IS_THERE.test(norm));
  if (!isAsked) return null;
  const words = subjectOf(heard).split(' ');
  const named = words.filter((word) => word && !BUYING.test(word));
  return named.length > 0 || isOnList ? named : null;
}

function tellPurchase(service: Service, heard: Heard, asked: string[], isAgain: boolean) {
  const { me, norm, messageId } = heard;
  const named = purchasesFor(service, me).filter(({ title }) =>
    asked.every((word) => wordsOf(title).some((its) => isSameWord(word, its))),
  );
  const open = named.filter((row) => !row.boughtAt);
  const list = joinAnd((open.length > 0 ? open : named).map(purchaseChipLabel));
  if (!list && !isAgain && !ON_LIST.test(norm)) return null;
  const found = `${open.length > 0 ? 'Надо купить' : 'Уже куплено'}: ${list}.`;
  const text = list ? found : 'В списке покупок этого нет.';
  return { ...sayText(messageId, text), memo: { isAboutList: true } };
}
