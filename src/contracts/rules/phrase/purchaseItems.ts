import { capitalize } from '../capitalize';
import { isInfinitive } from './title';
import { normalizePhrase } from './words';

// A comma between two digits belongs to its number: «молоко 3,2%».
const BETWEEN_ITEMS = /;|(?<!\d),|,(?!\d)|\sи(?=\s)/;
const CLOSING_MARKS = /(?<![.!])[.!]+$/;

/** What a single word is enough for, so that between two of them a comma may be missing. */
const STAPLES = new Set(
  (
    'молоко кефир сметана сметану сливки творог сыр масло яйца хлеб батон мясо фарш курица курицу ' +
    'рыба рыбу колбаса колбасу сосиски картошка картошку картофель морковь морковка морковку лук ' +
    'чеснок капуста капусту свекла свеклу огурцы помидоры зелень яблоки бананы апельсины мандарины ' +
    'лимоны груши рис гречка гречку макароны мука муку сахар соль чай кофе вода воду печенье ' +
    'конфеты мыло шампунь салфетки памперсы подгузники порошок бумага губки батарейки дрожжи ' +
    'майонез кетчуп йогурт йогурты сок пельмени чипсы мороженое пиво'
  ).split(' '),
);
const AMOUNT = /^(?:\d\S*|(?:шт|уп|г|кг|л|мл|литра?)\.?)$/;

// «масло подсолнечное», «туалетная бумага»
const ADJECTIVE = /^[а-я]{3,}(?:[ыиоа]й|[ая]я|[оеы]е|ие|ую|юю)$/;

const isStaple = (word: string) => STAPLES.has(normalizePhrase(word));

/** «белый хлеб молоко 2 л сыр» → белый хлеб, молоко 2 л, сыр */
function splitStaples(item: string): string[] {
  const items: string[][] = [[]];
  let isAfterStaple = false;
  for (const word of item.split(/\s+/)) {
    if (isAfterStaple && isStaple(word)) items.push([]);
    items.at(-1)?.push(word);
    if (!AMOUNT.test(word)) isAfterStaple = isStaple(word);
  }
  return items.map((words) => words.join(' '));
}

/** «молоко, хлеб яйца и сыр.» → Молоко, Хлеб, Яйца, Сыр */
export const purchaseItems = (text: string): string[] =>
  text
    .split(BETWEEN_ITEMS)
    .map((item) => item.trim().replace(CLOSING_MARKS, '').trimEnd())
    .flatMap(splitStaples)
    .map(capitalize)
    .filter(Boolean);

const isKnown = (words: string[]): boolean =>
  words.some(isStaple) &&
  words.every(
    (word) => isStaple(word) || AMOUNT.test(word) || ADJECTIVE.test(normalizePhrase(word)),
  );

/** «молоко 2 л, хлеб» and «яйца, сметана, укроп»: a shopping list that needs no word of buying. */
export const isShoppingList = (text: string): boolean => {
  const items = purchaseItems(text).map((item) => item.split(' '));
  const words = items.flat();
  if (!words.some(isStaple) || words.map(normalizePhrase).some(isInfinitive)) return false;
  const known = items.filter((item) => isKnown(item));
  return known.length === items.length || (items.length > 2 && known.length * 2 > items.length);
};
