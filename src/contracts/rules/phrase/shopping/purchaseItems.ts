import { capitalize } from '../../capitalize';
import { nameKey } from '../../nameKey';
import { DAY, MONTH } from '../day/dayWords';
import { WEEKDAY } from '../day/weekdays';
import { emojiAfter, withoutEnding } from '../language/ending';
import { FILLING, withoutFilling } from '../language/filling';
import { isInfinitive, soundsLikeTask } from '../language/title';
import { normalizePhrase, wordsOf } from '../language/words';
import { isForSomebody, PETS } from '../people/forWhom';
import type { Called } from '../people/people';
import { goodsByName, isConsumable, isGoods, isNamedGoods, namesGoods } from './goods';
import { ON_THE_WAY } from './purchaseOpening';
import { ADJECTIVE, IS_AMOUNT, MEASURE, splitGoods } from './splitGoods';

// A comma between two digits belongs to the number («молоко 3,2%»), and «лампочки, 4 шт.» is one
// thing.
const BETWEEN_ITEMS = new RegExp(
  `[;\\n]|(?!,\\s*\\d+\\s*${MEASURE}\\s*(?:[,;\\n]|$))(?:(?<!\\d),|,(?!\\d))|(?<=[а-яё]{4})\\.\\s|(?<=[а-яё]{3}\\s?)\\+`,
  'i',
);
/** «Торт, сюрприз для Лизы»: what is said about the things before it. */
const SURPRISE = /^\s*сюрприз(?:\s+для\s+[а-яё]+|\s+[а-яё]+[еуюм])?[\s.!]*$/i;
const AND = /\s(?=и\s)/i;
// «- молоко», «2) хлеб»: a list that was pasted from elsewhere.
const LIST_MARK = /^(?:[-–—•*]|\d{1,2}[.)])\s+/;

/** «корм коту», «сок без сахара», «тетрадь в клетку», «вода с газом» */
const FOR = new RegExp(
  '\\s(?:(?:для|без|от|у)\\s(?:[а-яё]+(?:ой|ого)\\s)?[а-яё]+|в\\s(?:нос|глаза|уши|клетку|линейку|полоску|горошек|зернах|порошке)|' +
    'по\\s(?:дереву|металлу|бетону)|под\\sподгузник|с\\s(?:газом|отрубями|орехами|маком|изюмом)|' +
    `котёнку|${PETS.join('|')})(?![а-яё])`,
  'gi',
);

/** Word endings after «для», «с» and «к»: «корм для кошки и собаки» is one thing. */
const GOVERNED: [preposition: RegExp, ending: RegExp][] = [
  [/(?:^|\s)для\s+\S+$/, /(?:[аиыя]|[ое]в|[еи]й|[ыи]х)$/],
  [/(?:^|\s)со?\s+\S+$/, /(?:[еоыи]м|[ео]й|[аяь]ми|ью)$/],
  [/(?:^|\s)ко?\s+\S+$/, /(?:[еиую]|[ая]м)$/],
];
const LONGEST_TAIL = 60;

const isFor = (word: string, family: readonly Called[]): boolean =>
  isForSomebody(word, family) || PETS.includes(word);

const wordsIn = (item: string) => item.trim().split(/\s+/);

/** «белый», «5%», «АА»: says which one, but not what it is. */
const isKind = (norm: string) => IS_AMOUNT.test(norm) || (ADJECTIVE.test(norm) && !isGoods(norm));

// Not «молоко 2 л и пакеты»
const IS_SIZE = /\d|^[aа]{2,3}$/;

/** «хлеб белый и чёрный», «красная и чёрная икра», «творог 5% и 9%» */
function areKindsOfOne(before: string, after: string): boolean {
  const [one, other] = [wordsIn(before), wordsIn(after)];
  const [first = ''] = other;
  const agrees = (word: string) =>
    isKind(word) && isKind(first) && (IS_SIZE.test(first) || word.at(-1) === first.at(-1));
  // «Магний и кальций»: with nothing that they could be kinds of, they are two things.
  return one.every(isKind) !== other.every(isKind) && one.some(agrees);
}

/**
 * «молоко и хлеб» are two things. «Чай с лимоном и мятой», «цветы маме и бабушке» and «хлеб белый и
 * чёрный» are one.
 */
function splitAtAnd(text: string, family: readonly Called[]): string[] {
  const items: string[] = [];
  for (const [at, joined] of text.split(AND).entries()) {
    const part = at > 0 ? joined.slice(1) : joined;
    const before = normalizePhrase((items.at(-1) ?? '').slice(-LONGEST_TAIL)).trimEnd();
    const norm = normalizePhrase(part);
    const [first = ''] = wordsIn(norm);
    const isOneThing =
      areKindsOfOne(before, norm) ||
      (!isNamedGoods(first) &&
        GOVERNED.some(([words, ending]) => words.test(before) && ending.test(first))) ||
      (isFor(first, family) && isFor(wordsIn(before).at(-1) ?? '', family));
    if (isOneThing) items.push(`${items.pop()} ${joined}`);
    else items.push(part);
  }
  return items;
}

const SAYS_NOTHING = new RegExp(
  `(?:${FILLING}|срочно|обязательно|мне|нам|себе|пожалуйста|${ON_THE_WAY}|в\\s+магазин)\\s+(?=\\S)`,
  'y',
);
const WHEN_OR_WHERE = new RegExp(
  '(?:(?:во?|на|ко?|до)\\s+)?' +
    `(?:сегодня|завтра|послезавтра|выходн(?:ые|ым|ых)|аптеке|рынке|${WEEKDAY}|${DAY}\\s+${MONTH})` +
    '(?:\\s+(?:утром|днем|вечером|в\\s+\\d{1,2}(?::\\d\\d)?))?\\s+(?!(?:в|на|к|для)\\s)(?=\\S)',
  'y',
);
const WORD = /[а-я]+\s+(?!(?:в|на|к|для)\s)(?=\S)/y;
// «тёте Свете духи»: a name that belongs to the word before it.
const NAME_TOO = /^[а-я]+[бвгджзйклмнпрстфхцчшщ]е$/;

function lengthAt(words: RegExp, norm: string, at: number): number {
  words.lastIndex = at;
  return words.exec(norm)?.[0].length ?? 0;
}

/** The length of the people before the thing: «маме и тёте Свете» in «маме и тёте Свете цветы». */
function lengthOfPeople(norm: string, start: number, family: readonly Called[]): number {
  let end = start;
  for (let at = start; ; ) {
    const length = lengthAt(WORD, norm, at);
    const word = norm.slice(at, at + length).trimEnd();
    const isPerson =
      isForSomebody(word, family) || (end > start && NAME_TOO.test(word) && !isGoods(word));
    if (!isPerson && (end === start || word !== 'и')) return end - start;
    at += length;
    if (isPerson) end = at;
  }
}

/** «мне лего» → лего, «завтра внукам пряники» → пряники внукам завтра, «в аптеке бинт» → бинт в аптеке */
function thingFirst(item: string, family: readonly Called[]): string {
  const norm = normalizePhrase(item);
  let at = 0;
  let after = '';
  for (;;) {
    const filling = lengthAt(SAYS_NOTHING, norm, at);
    const said = filling || lengthAt(WHEN_OR_WHERE, norm, at) || lengthOfPeople(norm, at, family);
    if (!said) return item.slice(at) + after;
    if (!filling) after = ` ${item.slice(at, at + said).trim()}${after}`;
    at += said;
  }
}

/**
 * «молоко, хлеб яйца и сыр.» → Молоко, Хлеб, Яйца, Сыр. Duplicates are dropped. The family's names
 * tell «Лёве» from the things to buy for him.
 */
export function purchaseItems(text: string, family: readonly Called[] = []): string[] {
  const items = new Map<string, string>();
  const list = withoutFilling(withoutEnding(text));
  const parts = list.split(BETWEEN_ITEMS).filter((part, at) => at === 0 || !SURPRISE.test(part));
  for (const piece of parts.flatMap((part) => splitAtAnd(part, family))) {
    const typed = withoutEnding(piece.trim().replace(LIST_MARK, '')) + emojiAfter(piece);
    for (const goods of splitGoods(typed)) {
      const [first = '', ...rest] = thingFirst(goods, family).split(' ');
      // «Купи хлеба», «молока 2 литра»: in the list's own form («Хлеб»), so that duplicates are
      // found.
      const name = rest.every((word) => IS_AMOUNT.test(word)) ? goodsByName(first) : first;
      const item = capitalize([name, ...rest].join(' '));
      const key = nameKey(item);
      if (item && !items.has(key)) items.set(key, item);
    }
  }
  const names = [...items.values()];
  const last = names.pop();
  return last === undefined ? [] : [...names, last + emojiAfter(text)];
}

/** `isOne` tells whether a word names something that is bought. */
function isListOf(text: string, isOne: (word: string) => boolean): boolean {
  if (wordsOf(text).some(isInfinitive)) return false;
  const items = purchaseItems(text).map((item) => withoutEnding(item).replace(FOR, '').split(' '));
  const known = items.filter(
    (words) =>
      words.some(isOne) &&
      words.every(
        (word) =>
          word === 'и' ||
          isOne(word) ||
          IS_AMOUNT.test(word) ||
          ADJECTIVE.test(normalizePhrase(word)),
      ),
  );
  return (
    known.length > 0 &&
    (known.length === items.length || (items.length > 2 && known.length * 2 > items.length))
  );
}

// «коробки 20шт скотч», «антифриз 5 л»
const PACKED =
  /\d\s?(?:шт|уп|пач[а-я]*|рул[а-я]*|меш(?:ка|ков)|бутыл[а-я]*|бан(?:ки|ок)|л|литр[а-я]*)(?![а-я])/;

/** «молоко 2 л, хлеб» and «яйца, сметана, укроп»: a shopping list even without «купить». */
export const isShoppingList = (text: string): boolean =>
  (namesGoods(wordsOf(text)) && isListOf(text, isGoods)) ||
  (PACKED.test(normalizePhrase(text)) && !soundsLikeTask(text));

const RUN_OUT = '(?:(?:за)?кончил(?:ся|ась|ось|ись)|(?:за)?канчива[ею]тся|конча[ею]тся)';
const NEEDED = 'нуж(?:ен|на|но|ны)';
const LEAD = new RegExp(`^(?:(?:${FILLING}|срочно|дома|у нас|у меня|мне|нам),?\\s)*`);
const MISSING_FIRST = new RegExp(
  `^(?:((?:[а-я]+\\s){0,3}?)(?:${RUN_OUT}|${NEEDED}|надо(?:\\sбы)?):?|нет(?!\\sводы)|возьми|захвати|список\\s(?:покупок|продуктов):?|(?:список|покупки|(?:в\\s)?(?:аптек[ау]|магазин)):)\\s(?:еще\\s)?`,
);
const MISSING_LAST = new RegExp(`\\s(?:${RUN_OUT}|${NEEDED}|надо|(?<!воды\\s)нет)$`);
/** «Картошки возьми 5 кг», «молока надо 3 литра» */
const ASKED_BETWEEN =
  /^(.+?)\s(?:(?:купи|возьми|захвати)(?:те)?|надо|нужно)\s(\d+(?:[.,]\d+)?)(\D*)$/i;
/** «Молоко не 2, а 3 литра» */
const NOT_SO_MANY = /^(.+?)\sне\s\d[\d.,]*\s?([а-яё]*),?\sа\s(\d+(?:[.,]\d+)?)(?:\s?([а-яё]+))?$/i;
/** «Хлеба нет»: the list has «Хлеб». */
const IS_OUT = /(?:^|\s)нет(?:[\s.!]|$)/;

const FOR_WHOM = new RegExp(`^(?:([а-я]+)\\s)?(?:(?:в|на|для|у)\\s(?!${WEEKDAY})[а-я]+\\s)?$`);

/** «Мише в школу», «коту», «у бабушки» */
function isForWhom(norm: string, family: readonly Called[]): boolean {
  const match = FOR_WHOM.exec(norm);
  return match !== null && (!match[1] || isFor(match[1], family));
}

type Missing = { thing: string; forWhom: string };

function missingIn(text: string, family: readonly Called[]): Missing | null {
  const said = withoutEnding(text.slice(LEAD.exec(normalizePhrase(text))?.[0].length));
  const norm = normalizePhrase(said);
  const [, counted, amount, unit] = ASKED_BETWEEN.exec(said) ?? [];
  if (counted) return { thing: `${counted} ${amount}${unit || ' шт'}`, forWhom: '' };
  const [opening, whom = ''] = MISSING_FIRST.exec(norm) ?? [];
  if (opening && isForWhom(whom, family)) {
    const forWhom = whom && ` ${said.slice(0, whom.length).trimEnd()}`;
    return { thing: said.slice(opening.length), forWhom };
  }
  const last = norm.search(MISSING_LAST);
  return last < 0 ? null : { thing: said.slice(0, last), forWhom: '' };
}

/**
 * The missing thing, whatever it is: «кончилось молоко» → молоко, «Мише нужна форма» → форма Мише
 */
export function whatIsMissing(text: string, family: readonly Called[] = []): string | null {
  const missing = missingIn(text, family);
  return missing && missing.thing + missing.forWhom;
}

const isMissed = (word: string) => isGoods(word) || isConsumable(word);

/**
 * «Кончилось молоко», «нужны яйца и мука»: what to buy. Null if no shop sells it: «Кончился
 * интернет», «нужны деньги на экскурсию».
 */
export function missingGoods(text: string, family: readonly Called[] = []): string | null {
  const { thing, forWhom } = missingIn(text, family) ?? {};
  if (!thing || !isListOf(thing, isMissed)) return null;
  return (IS_OUT.test(normalizePhrase(text)) ? goodsByName(thing) : thing) + forWhom;
}

/** «Молоко не 2, а 3 литра» → «Молоко 3 литра». Null for «урок не 2, а 3 марта». */
export function correctedAmount(phrase: string): string | null {
  const [, thing = '', before, amount, unit = before] = NOT_SO_MANY.exec(phrase) ?? [];
  const corrected = `${goodsByName(thing)} ${amount} ${unit || 'шт'}`;
  return thing && isListOf(corrected, isMissed) ? corrected : null;
}
