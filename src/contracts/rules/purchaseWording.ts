/*
 * Reads quantities such as «1,5 литра» out of purchase texts and words them in one uniform way.
 * Both patterns are built from the same table of unit spellings, and whatever they match goes
 * through one function that normalizes the number and the unit. Chips build on that reading, while
 * notice headings use only the wording for the number of people.
 */
import type { NoticePayload } from '../chat/notices';
import type { Purchase } from '../lists';
import { pluralRu } from './plural';

/**
 * Each key is the unit as it is written out; its list holds the spellings accepted for it, the key
 * included.
 */
const UNIT_WORDS = {
  шт: ['шт', 'штука', 'штуки', 'штук'],
  кг: ['кг', 'кило', 'килограмм', 'килограмма', 'килограммов'],
  г: ['г', 'гр', 'грамм', 'грамма', 'граммов'],
  л: ['л', 'литр', 'литра', 'литров'],
  мл: ['мл', 'миллилитр', 'миллилитра', 'миллилитров'],
  уп: ['уп', 'упаковка', 'упаковки', 'упаковок'],
  пакет: ['пакет', 'пакета', 'пакетов'],
  пачка: ['пачка', 'пачки', 'пачек'],
};

/**
 * Turned around for lookup: each accepted spelling leads to its unit, «литров» to «л».
 */
const UNITS = new Map(
  Object.entries(UNIT_WORDS).flatMap(([unit, words]) => words.map((word) => [word, unit] as const)),
);

/** Only these are written out; the other units stay abbreviated. */
const DECLINED = new Map<string, readonly [one: string, few: string, many: string]>([
  ['пакет', ['пакет', 'пакета', 'пакетов']],
  ['пачка', ['пачка', 'пачки', 'пачек']],
]);

const NUMBER = '(\\d+(?:[.,]\\d+)?)';
/**
 * Short spellings come before longer ones, «г» before «грамм». That works because both patterns
 * are anchored at the end, which forces the whole word to match.
 */
const UNIT = `(${[...UNITS.keys()].join('|')})`;
const WHOLE_QUANTITY = new RegExp(`^${NUMBER}\\s+${UNIT}$`, 'i');
// Not «молоко 1 л и 2 л»
const TRAILING_QUANTITY = new RegExp(`(?<!\\sи)\\s+${NUMBER}\\s*${UNIT}$`, 'i');

/** «молоко 2 литра» → «молоко» and «2 л» */
export function splitPurchaseQuantity(text: string): { title: string; quantity: string | null } {
  // Trimmed first, since the pattern is anchored at the end. It also needs a blank before the
  // number, so the title can't come out empty: «2 л» alone remains a title.
  const typed = text.trim();
  const match = TRAILING_QUANTITY.exec(typed);
  if (!match) return { title: typed, quantity: null };
  const [, number = '', unitWord = ''] = match;
  return { title: typed.slice(0, match.index), quantity: normalQuantity(number, unitWord) };
}

/** «1,5 литра» → «1.5 л»; anything but a quantity gives null. */
export function quantityText(text: string): string | null {
  const [, number, unitWord] = WHOLE_QUANTITY.exec(text.trim()) ?? [];
  return number && unitWord ? normalQuantity(number, unitWord) : null;
}

/**
 * Details that aren't purely a quantity, such as «твёрдый», give null as well.
 */
export const quantityOfDetails = (details: string | null): string | null =>
  details === null ? null : quantityText(details);

/** «Сыр 300 г» */
export function purchaseChipLabel({ title, details }: Pick<Purchase, 'title' | 'details'>): string {
  const quantity = quantityOfDetails(details);
  return quantity ? `${title} ${quantity}` : title;
}

/** «на 4 человека» */
export const forPeopleText = (people: number): string =>
  `на ${people} ${pluralRu(people, 'человека', 'человека', 'человек')}`;

/** Null: it is enough to say that purchases were added. */
export function purchaseNoticeHead({
  reason,
  people,
  replaced,
}: Pick<NoticePayload, 'reason' | 'people' | 'replaced'>): string | null {
  if (reason !== 'purchase_stored' && reason !== 'kit_expanded') return null;
  // A replaced purchase decides the heading before the number of people does, whichever of the two
  // reasons applies.
  if (replaced) {
    return people
      ? `Расписал «${replaced.title}» ${forPeopleText(people)}:`
      : `Вместо «${replaced.title}» в списке покупок:`;
  }
  return people ? `Добавил в покупки ${forPeopleText(people)}:` : null;
}

function normalQuantity(number: string, unitWord: string): string {
  const amount = Number(number.replace(',', '.'));
  // The patterns ignore case but the map doesn't, so «Литр» has to be lowered before the lookup.
  const unit = UNITS.get(unitWord.toLowerCase()) ?? unitWord;
  const forms = DECLINED.get(unit);
  if (!forms) return `${amount} ${unit}`;
  // A fraction takes the second form, «1.5 пачки»; whole amounts are declined, «21 пакет», «5
  // пачек».
  return `${amount} ${Number.isInteger(amount) ? pluralRu(amount, ...forms) : forms[1]}`;
}
