import { normalizePhrase, wordsOf } from './words';

// What a single word is enough for, so that between two of them a comma may be missing.
const GOODS = (
  'молоко кефир ряженка сметана сливки творог сырки сыр масло маргарин яйца хлеб батон булочки ' +
  'лаваш мясо фарш курица рыба колбаса ветчина сосиски тушенка картошка картофель морковь морковка ' +
  'лук чеснок капуста свекла огурцы помидоры перец кабачки баклажаны редис зелень укроп петрушка ' +
  'овощи фрукты яблоки бананы апельсины мандарины лимоны груши виноград клубника арбуз киви рис ' +
  'гречка овсянка пшено крупа макароны вермишель лапша мука сахар соль уксус горчица майонез кетчуп ' +
  'дрожжи чай какао вода сок квас лимонад пиво печенье пряники конфеты шоколад зефир орехи ' +
  'изюм варенье джем торт йогурт пельмени чипсы мороженое филе мыло шампунь паста щетка мешки салфетки памперсы ' +
  'подгузники порошок бумага фольга губки корм наполнитель батарейки лампочки тетради карандаши ' +
  'фломастеры пластилин'
).split(' ');
/** Forms that are no ending away, and «кофе», which has the same in every case. */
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

/** «молоко» and «молока», «огурцы» and «огурцов» */
const stemOf = (norm: string) => norm.replace(/(?<=[а-я]{2})(?:ов|[аеиоуыйюяь])$/, '');

const NAMES = new Set(GOODS);
const BY_STEM = new Map(
  [...GOODS.map((name) => [name, name] as const), ...Object.entries(FORMS)].map(
    ([form, name]) => [stemOf(form), name] as const,
  ),
);

const isAmongGoods = (norm: string) => BY_STEM.has(stemOf(norm));

/** «хлеба» → «хлеб», «яиц» → «яйца»; «лимон» and «булочка» are one of what a list has many of. */
function nameOf(word: string): string {
  const norm = normalizePhrase(word);
  const name = BY_STEM.get(stemOf(norm)) ?? norm;
  const isOne = /[иы]$/.test(name) && !(norm in FORMS) && !/(?:ов|ей)$/.test(norm);
  return isOne || NAMES.has(norm) ? word : name;
}

/** «хлеба и яиц» → «хлеб и яйца»; what has other words, too, keeps its form. */
export function goodsByName(text: string): string {
  const isPlain = wordsOf(text).every((word) => word === 'и' || isAmongGoods(word));
  return isPlain ? text.replace(/[а-яё]+/gi, nameOf) : text;
}

export const isGoods = (word: string): boolean => isAmongGoods(normalizePhrase(word));

export const namesGoods = (text: string): boolean => wordsOf(text).some(isAmongGoods);

/** «яйца», but not «курицы»: the form in which a list has it. */
export const isNamedGoods = (word: string): boolean => NAMES.has(normalizePhrase(word));
