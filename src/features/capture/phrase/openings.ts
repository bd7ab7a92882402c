import { withoutFilling } from '@/contracts/rules/phrase/language/filling';
import { isShoppingList } from '@/contracts/rules/phrase/shopping/purchaseItems';
import { purchaseOpening } from '@/contracts/rules/phrase/shopping/purchaseOpening';

/** What the first words of a phrase ask for. */
type Wish = 'purchase' | 'reminder' | 'record';

export type Opening = { wish: Wish | null; said: string };

const OPENINGS: [wish: Wish, words: RegExp][] = [
  // «напомни мне, что завтра собрание»
  [
    'reminder',
    /^(?:напомн(?:и|ите|ить)|напомина(?:й|йте|ть)|(?:(?:поставь|создай)\s+)?напоминание)(?:\s+мне(?!\s+и\s))?(?:\s*,\s*|\s+|$)(?:что(?:бы)?\s+)?/,
  ],
  // «запиши меня на маникюр завтра в 10», «запиши, что завтра массаж»
  [
    'record',
    /^(?:запиши|добавь|внеси(?=\s+в календарь)|создай|запланируй)(?:те)?(?:\s+(?:событие|задачу|в календарь|меня(?:\s+на)?)(?![а-я]))?(?:,?\s+что\s+(?=(?:сегодня|завтра|послезавтра|во?)\s)|[\s:]+)/,
  ],
];

/** «добавь в список хлеб», «в список покупок лампу», but not «добавь в список гостей Машу» */
const TO_LIST = /^(?:(?:добавь|запиши)\s+)?в\s+список\s+(покупок\s+)?/;

/** How a normalised phrase begins. */
export function openingOf(norm: string): Opening {
  const buying = purchaseOpening(norm);
  if (buying) return { wish: 'purchase', said: buying };
  // «Ой, напомни…», «и ещё запиши…»
  const asked = withoutFilling(norm);
  const filling = norm.slice(0, norm.length - asked.length);
  const [toList, ofPurchases] = TO_LIST.exec(asked) ?? [];
  if (toList && (ofPurchases || isShoppingList(asked.slice(toList.length)))) {
    return { wish: 'purchase', said: filling + toList };
  }
  for (const [wish, words] of OPENINGS) {
    const said = words.exec(asked)?.[0];
    if (said) return { wish, said: filling + said };
  }
  return { wish: null, said: '' };
}
