import { soundsLikeTask } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import { type Called, isAddress } from '@/contracts/rules/phrase/people/people';
import {
  isShoppingList,
  missingGoods,
  whatIsMissing,
} from '@/contracts/rules/phrase/shopping/purchaseItems';
import { undatedPurchaseOpening } from '@/contracts/rules/phrase/shopping/purchaseOpening';

const NEED = '(?:(?:мне|нам)\\s+)?(?:надо|нужно)(?:\\s+бы)?\\s+';
const BUYING_LAST = new RegExp(
  `^(?:${NEED})?(.+?)(?<!что|где)[,.]?\\s(?:${NEED}|забыл[аи]?\\s)?(?:купить|купи)[.!]*$`,
  'i',
);
const BUYING = new RegExp(
  `^(?:(.+?)[,.;–—]\\s+(?:(?:и|поэтому)\\s+)?)?(?:${NEED}|не\\s+забудь(?:те)?\\s+|не\\s+забыть\\s+)(?:купить|купи)\\s+(.+)$`,
  'i',
);
const WISHING = /^(?:я\s+|мы\s+)?(?:хочу|хотим|хочется|решил[аи]?|собира(?:юсь|емся))\s/i;

/** «Хочу связать шарф, надо купить шерсть», but not «помыть окна, надо купить средство» */
function boughtIn(phrase: string, members: readonly Called[]): string | null {
  if (!/купи/i.test(phrase)) return null;
  const opening = undatedPurchaseOpening(normalizePhrase(phrase));
  if (opening) return phrase.slice(opening.length);
  const [, before, goods] = BUYING.exec(phrase) ?? [];
  if (goods) {
    const isTold = !before || WISHING.test(before) || !soundsLikeTask(before);
    return isTold && !isAddress(normalizePhrase(before ?? ''), members) ? goods : null;
  }
  const said = BUYING_LAST.exec(phrase)?.[1];
  // «Спросить, какое масло купить»
  return said && !soundsLikeTask(said) ? (whatIsMissing(said, members) ?? said) : null;
}

/** «молоко 2 пачки купить», «молоко, хлеб», «кончилось молоко» */
export function goodsIn(
  phrase: string,
  isDated: boolean,
  members: readonly Called[],
): string | null {
  // «Молоко 3.2» isn't the third of February, and «саморезы 16 25, дюбели» has no hour.
  if (isDated) return /\d\.\d|\d \d\d,/.test(phrase) && isShoppingList(phrase) ? phrase : null;
  const goods =
    boughtIn(phrase, members) ??
    missingGoods(phrase, members) ??
    (isShoppingList(phrase) ? phrase : null);
  // «Костя, хлеб купи» is a task for Костя.
  return goods && isAddress(wordsOf(goods)[0] ?? '', members) ? null : goods;
}
