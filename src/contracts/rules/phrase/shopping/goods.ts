import { normalizePhrase, wordsOf } from '../language/words';

// Goods that a single word names, so that a list of them can do without commas.
const GOODS = (
  'молоко кефир ряженка сметана сливки творог сырки сыр масло маргарин яйца хлеб батон булочки ' +
  'лаваш мясо фарш курица индейка говядина свинина рыба селедка креветки икра колбаса ветчина сосиски бекон ' +
  'тушенка картошка картофель морковь морковка лук чеснок капуста свекла огурцы помидоры перец ' +
  'кабачки баклажаны тыква брокколи кукуруза горошек редис салат зелень укроп петрушка грибы шампиньоны ' +
  'овощи фрукты ягоды яблоки бананы апельсины мандарины лимоны груши виноград клубника малина вишня ' +
  'персики абрикосы арбуз дыня киви рис гречка овсянка пшено манка перловка фасоль чечевица хлопья мюсли ' +
  'крупа каша макароны вермишель спагетти лапша мука сахар соль сода крахмал уксус кислота специи приправа горчица ' +
  'майонез кетчуп соус дрожжи чай какао вода минералка сок морс квас лимонад пиво вино шампанское ' +
  'печенье пирожное пирожные пряники сушки вафли конфеты шоколад шоколадки зефир мармелад жвачки орехи семечки изюм ' +
  'курага чернослив варенье мед сгущенка джем торт йогурт пельмени вареники чипсы сухарики мороженое филе ' +
  'пюре смесь мыло шампунь бальзам паста щетки дезодорант крем прокладки туалетка мешки салфетки полотенца ' +
  'памперсы подгузники пеленки порошок бумага фольга губки хлорка спички корм наполнитель батарейки лампочки ' +
  'тетради карандаши фломастеры маркеры ручки краски кисти кисточки пластилин клей картон ватман альбомы ластик ' +
  'линейки точилки средство скотч изолента саморезы шурупы гвозди дюбели герметик бинт пластырь вата зеленка йод ' +
  'сухари оливки маслины наггетсы хурма кинза шпинат редиска тампоны отбеливатель розжиг'
).split(' ');
/** Forms that differ from the name by more than an ending, and «кофе», which never changes. */
const FORMS = {
  кофе: 'кофе',
  яиц: 'яйца',
  сливок: 'сливки',
  сосисок: 'сосиски',
  салфеток: 'салфетки',
  булочек: 'булочки',
  лампочек: 'лампочки',
  огурец: 'огурцы',
  помидорок: 'помидоры',
  порошка: 'порошок',
  перца: 'перец',
};
/**
 * Recognised only in exactly these forms, because others mean something else: «пень», «Семёну»,
 * «Коля».
 */
const ONLY_SO = new Set('пена пену семена кола колу'.split(' '));

/**
 * Bought when they are missing. Alone they may mean something else: «таблетки» may be a reminder to
 * take them.
 */
const CONSUMABLES = (
  'витамины таблетки капли сироп лекарство лекарства мазь спрей нурофен парацетамол маски ' +
  'пакеты капсулы гель фильтры лезвия диски палочки чернила картридж'
).split(' ');

/** «молоко» and «молока», «огурцы» and «огурцов», «тетради» and «тетрадей» */
const stemOf = (norm: string) =>
  norm.replace(/(?:(?<=[а-я]{2})ов|(?<=[а-я]{3})ей|(?<=[а-я]{2})[аеиоуыйюяь])$/, '');

/** «салфетки» and «салфеток», «лампочки» and «лампочек», «кабачки» and «кабачок» */
const stemsOf = (norm: string): string[] => {
  const stem = stemOf(norm);
  const isShort = /[бвгджзлмнпрстфхцчшщ]к$/.test(stem);
  return isShort ? [stem, `${stem.slice(0, -1)}ок`, `${stem.slice(0, -1)}ек`] : [stem];
};

const NAMES = new Set([...GOODS, ...CONSUMABLES]);
const byStem = (names: readonly string[]) =>
  names.flatMap((name) => stemsOf(name).map((stem) => [stem, name] as const));
const BY_STEM = new Map([
  ...byStem(GOODS),
  ...Object.entries(FORMS).map(([form, name]) => [stemOf(form), name] as const),
]);
const CONSUMABLES_BY_STEM = new Map(byStem(CONSUMABLES));

const isAmongGoods = (norm: string) => BY_STEM.has(stemOf(norm)) || ONLY_SO.has(norm);

export const isConsumable = (word: string): boolean =>
  CONSUMABLES_BY_STEM.has(stemOf(normalizePhrase(word)));

/** «хлеба» → «хлеб», «яиц» → «яйца». A single «лимон» or «булочка» stays singular. */
function nameOf(word: string): string {
  const norm = normalizePhrase(word);
  const stem = stemOf(norm);
  const name = BY_STEM.get(stem) ?? CONSUMABLES_BY_STEM.get(stem) ?? norm;
  const isOne =
    /[иы]$/.test(name) && !(norm in FORMS) && !/(?:ов|ей|(?<!кабач|сыр|меш)[ое]к)$/.test(norm);
  // «Торты» stay plural.
  const isMany = /[иы]$/.test(norm) && /[бвгджзклмнпрстфхцчшщ]$/.test(name);
  return isOne || isMany || NAMES.has(norm) ? word : name;
}

/** «хлеба и яиц» → «хлеб и яйца». A text with any other word stays as it is. */
export function goodsByName(text: string): string {
  const isPlain = wordsOf(text).every(
    (word) => word === 'и' || isAmongGoods(word) || isConsumable(word),
  );
  return isPlain ? text.replace(/[а-яё]+/gi, nameOf) : text;
}

/** Whether one of the normalised words is a common purchase. */
export const namesGoods = (words: readonly string[]): boolean => words.some(isAmongGoods);

/** «малако», «агурцы»: unstressed vowels sound alike. */
const heardAs = (stem: string) => stem.replaceAll('о', 'а').replace(/[еяэ]/g, 'и');

const KEYBOARD = ' йцукенгшщзхъ фывапролджэ ячсмитьбю ';
const neighboursOf = (letter: string) => {
  const at = KEYBOARD.indexOf(letter);
  return [KEYBOARD.charAt(at - 1), KEYBOARD.charAt(at + 1)];
};

/**
 * «пдгузники», «салфктки»: one letter left out or a neighbouring key hit, but never the first or
 * last letter.
 */
const slipsOf = (stem: string): string[] =>
  Array.from(stem.slice(1, -1)).flatMap((letter, at) =>
    ['', ...neighboursOf(letter)].map(
      (typed) => stem.slice(0, at + 1) + typed + stem.slice(at + 2),
    ),
  );

const SHORTEST_MISSPELT = 6;
const MISSPELT = new Set(
  [...BY_STEM.keys()].flatMap((stem) => [
    ...(stem.length >= SHORTEST_MISSPELT - 1 ? [heardAs(stem)] : []),
    ...(stem.length > SHORTEST_MISSPELT ? slipsOf(stem) : []),
  ]),
);

function isMisspeltGoods(norm: string): boolean {
  if (norm.length < SHORTEST_MISSPELT) return false;
  const stem = stemOf(norm);
  return MISSPELT.has(stem) || MISSPELT.has(heardAs(stem));
}

/**
 * Accepts misspelt goods, too («салфктки»). Meant for shopping phrases, where few other words come
 * so close.
 */
export function isGoods(word: string): boolean {
  const norm = normalizePhrase(word);
  return isAmongGoods(norm) || isMisspeltGoods(norm);
}

/** Whether the word is in the form that a shopping list uses: «яйца», but not «курицы». */
export const isNamedGoods = (word: string): boolean => NAMES.has(normalizePhrase(word));
