import { capitalize } from '../capitalize';
import { isInfinitive } from './title';
import { normalizePhrase } from './words';

// A comma between two digits belongs to its number: «молоко 3,2%».
const BETWEEN_ITEMS = /[;\n]|(?<!\d),|,(?!\d)|\sи(?=\s)/;
// «- молоко», «2) хлеб»: a list that was kept elsewhere.
const LIST_MARK = /^(?:[-–—•*]|\d{1,2}[.)])\s+/;
const CLOSING_MARKS = /(?<![.!])[.!]+$/;

/** «молоко» and «молока», «огурцы» and «огурцов» */
const stemOf = (word: string) =>
  normalizePhrase(word).replace(/(?<=[а-я]{2})(?:ов|[аеиоуыйюяь])$/, '');

/** What a single word is enough for, so that between two of them a comma may be missing. */
const STAPLES = new Set(
  (
    'молоко кефир сметана сливки сливок творог сыр масло яйца яиц хлеб батон мясо фарш курица рыба ' +
    'колбаса сосиски сосисок картошка картофель морковь морковка лук чеснок капуста свекла огурцы ' +
    'помидоры зелень яблоки бананы апельсины мандарины лимоны груши рис гречка макароны мука сахар ' +
    'соль чай кофе вода печенье конфеты мыло шампунь салфетки салфеток памперсы подгузники порошок ' +
    'бумага губки батарейки дрожжи майонез кетчуп йогурт сок пельмени чипсы мороженое пиво'
  )
    .split(' ')
    .map(stemOf),
);
const AMOUNT = /^(?:\d\S*|(?:шт|уп|г|кг|л|мл|литра?)\.?)$/;

// «масло подсолнечное», «туалетная бумага»
const ADJECTIVE = /^[а-я]{3,}(?:[ыиоа]й|[ая]я|[оеы]е|ие|ую|юю)$/;

const isStaple = (word: string) => STAPLES.has(stemOf(word));

/** «белый хлеб молоко 2 л сыр» → белый хлеб, молоко 2 л, сыр */
function splitStaples(item: string): string[] {
  const items: string[][] = [[]];
  let isAfterStaple = false;
  for (const word of item.split(/\s+/)) {
    if (isAfterStaple && isStaple(word)) items.push([]);
    items.at(-1)?.push(word);
    // «батон хлеба»
    if (!AMOUNT.test(word)) isAfterStaple = isStaple(word) && !/^батон$/i.test(word);
  }
  return items.map((words) => words.join(' '));
}

/** «молоко, хлеб яйца и сыр.» → Молоко, Хлеб, Яйца, Сыр */
export const purchaseItems = (text: string): string[] =>
  text
    .split(BETWEEN_ITEMS)
    .map((item) => item.trim().replace(LIST_MARK, '').replace(CLOSING_MARKS, '').trimEnd())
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
