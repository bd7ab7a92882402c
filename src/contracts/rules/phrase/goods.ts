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
const FORMS = 'кофе яиц сливок сосисок салфеток булочек лампочек огурец помидорок'.split(' ');

/** «молоко» and «молока», «огурцы» and «огурцов» */
const stemOf = (norm: string) => norm.replace(/(?<=[а-я]{2})(?:ов|[аеиоуыйюяь])$/, '');

const NAMES = new Set(GOODS);
const STEMS = new Set([...GOODS, ...FORMS].map(stemOf));

const isAmongGoods = (norm: string) => STEMS.has(stemOf(norm));

export const isGoods = (word: string): boolean => isAmongGoods(normalizePhrase(word));

export const namesGoods = (text: string): boolean => wordsOf(text).some(isAmongGoods);

/** «яйца», but not «курицы»: the form in which a list has it. */
export const isNamedGoods = (word: string): boolean => NAMES.has(normalizePhrase(word));
