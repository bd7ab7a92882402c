import { isPreposition } from '../language/prepositions';
import { normalizePhrase } from '../language/words';
import { isGoods, isNamedGoods } from './goods';

/** A pattern for «кг», «штук», «пачки». */
export const MEASURE =
  '(?:шт|штук[аи]?|уп|рул|г|гр|кг|л|мл|м|см|пар[аы]?|лист(?:а|ов)|мотк(?:а|ов)|размер[а-я]*|литр[а-я]*|(?:пол)?кило|десят[а-я]+|' +
  'пач(?:к|ек)[а-я]*|упаков[а-я]+|бутыл[а-я]+|бан(?:к[аиу]|ок)|пакет[а-я]*|рулон[а-я]*)(?![а-яё])\\.?';

// «10», «4х40», «Е27», «АА», «два мотка»
export const IS_AMOUNT = new RegExp(
  `^(?:[a-zа-я]?\\d\\S*|[aа]{2,3}|пол|полтора|два|две|три|пару|${MEASURE})$`,
  'i',
);
// «масло подсолнечное», «туалетная бумага»
export const ADJECTIVE = /^[а-я]{3,}(?:[ыиоа]й|[ая]я|[оеы]е|ие|ую|юю)$/;

/**
 * Adjectives and nouns that agree, so that «молоко туалетная бумага» is split before «туалетная».
 */
const AGREEING: [adjective: RegExp, noun: RegExp][] = [
  [/(?:ая|яя|ую|юю)$/, /[аяую]$/],
  [/[ое]е$/, /[ое]$/],
  [/[ыи]е$/, /[ыи]$/],
  [/[ыио]й$/, /[бвгджзйклмнпрстфхцчшщь]$/],
];
function agrees(...typed: [one: string, noun: string]) {
  const [one = '', noun = ''] = typed.map(normalizePhrase);
  return AGREEING.some(([adjective, nouns]) => adjective.test(one) && nouns.test(noun));
}

// «сметану туалетную бумагу»: these words stand before their goods.
const LEADING = /^(?:туалетн|зубн|влажн|стиральн)/i;

/**
 * After these goods, the other word only says which one is meant: «филе курицы», «йогурт клубника».
 * Fruit that is bought by itself is «яблоки».
 */
const WHICH_ONE: [goods: RegExp, kind: RegExp][] = [
  [/^семена$/, /./],
  [/^батон$/, /^хлеба$/],
  [/^мешок$/, /^(?:картошки|картофеля|моркови|капусты|лука|муки|сахара|корма)$/],
  [
    /^пюре$/,
    /^(?:кабачок|яблоко|груша|банан|тыква|брокколи|морковь|персик|абрикос|чернослив|индейка|говядина)$/,
  ],
  [
    /^(?:(?:сок|морс|йогурт|джем)[аиы]?|мороженое|варенье)$/,
    /^(?:яблоко|груша|банан|персик|абрикос|апельсин|клубника|малина|вишня)$/,
  ],
  [/^филе$/, /^(?:куриц|индейк|говядин|свинин|рыб)/],
  [/^(?:мяс[оа]|фарша?)$/, /^(?:говядин|свинин|курицы|индейки)/],
  [/^круп[аыу]$/, /^(?:рис|гречк|пшен|манк|перловк)/],
  [/^клей$/, /^карандаш$/],
];
// «Тетрадь в клетку клей» are two things.
const LINED = /^(?:клетку|линейку|полоску)$/i;

const COUNT = new RegExp(
  `^(?:\\d+(?:[.,]\\d+)?(?:${MEASURE})?|пол|полтора|два|две|три|пару|${MEASURE})$`,
  'i',
);
const PACK = new RegExp(`^\\d*${MEASURE}$`, 'i');
/** «молока», «яиц», «булочек»: the forms after a number. */
const isInGenitive = (word: string) =>
  /(?:[аяыи]|[ое]в|ей|[ое]к|иц)$/i.test(word) && isGoods(word) && !isNamedGoods(word);

/**
 * Whether the amount at this place counts the goods after it, as in «хлеб 10 яиц», and not those
 * before it, as in «хлеб 2 яйца 10» and «сыра 200 г колбасы 300 г».
 */
function countsNext(words: readonly string[], at: number, item: readonly string[]): boolean {
  const [amount = '', next = '', last = ''] = words.slice(at, at + 3);
  const isMeasure = /^\D/.test(amount) && IS_AMOUNT.test(words[at - 1] ?? '');
  if (isMeasure || !COUNT.test(amount)) return false;
  // In «2 молока 3 ручки» the milk has its amount already.
  const isCounted = IS_AMOUNT.test(item[0] ?? '');
  const comesFirst = isCounted || !(item.some(isInGenitive) || IS_AMOUNT.test(words.at(-1) ?? ''));
  if (isInGenitive(IS_AMOUNT.test(next) ? last : next)) return comesFirst;
  return isCounted && /^\d+$/.test(amount) && isGoods(next);
}

/** Whether the next word belongs to these goods: «батон хлеба», «к чаю печенье». */
function leadsOn(word: string, next: string, item: readonly string[]): boolean {
  const [one = '', other = ''] = [word, next].map(normalizePhrase);
  return (
    WHICH_ONE.some(([goods, kind]) => goods.test(one) && kind.test(other)) ||
    (item.length === 2 && isPreposition(normalizePhrase(item[0] ?? '')))
  );
}

/** «белый хлеб молоко 2 л сыр» → белый хлеб, молоко 2 л, сыр */
export function splitGoods(typed: string): string[] {
  const items: string[][] = [];
  let item: string[] = [];
  let isAfterGoods = false;
  const words = typed.split(/\s+/);
  for (const [at, word] of words.entries()) {
    const [before = '', next = ''] = [words[at - 1], words[at + 1]];
    const isOfNext =
      agrees(word, next) && (!agrees(word, before) || LEADING.test(word)) && isGoods(next);
    const isLined = (before === 'в' && LINED.test(word)) || (word === 'в' && LINED.test(next));
    const isCount = isAfterGoods && countsNext(words, at, item);
    if (isAfterGoods && !isLined && (isCount || isOfNext || isGoods(word))) {
      items.push(item);
      item = [];
    }
    item.push(word);
    // After «хлеб белый» the next goods are a new item, just as after «хлеб».
    const isKind = isAfterGoods && !isOfNext && ADJECTIVE.test(normalizePhrase(word));
    if (isCount) isAfterGoods = false;
    // «Коробки 20шт скотч»: whatever has its amount is complete.
    else if (PACK.test(word)) isAfterGoods ||= !IS_AMOUNT.test(item[0] ?? '');
    else if (!isKind && !isLined && !IS_AMOUNT.test(word)) {
      isAfterGoods = isGoods(word) && !leadsOn(word, next, item);
    }
  }
  return [...items, item].map((parts) => parts.join(' '));
}
