import { type CountedForms, pluralRu } from './rules/plural';

type Case = 'nominative' | 'accusative' | 'genitive';

const STARS: Record<Case, CountedForms> = {
  /** «1 звезда» */
  nominative: ['звезда', 'звезды', 'звёзд'],
  /** «засчитать 1 звезду», «за 21 звезду» */
  accusative: ['звезду', 'звезды', 'звёзд'],
  /** «не хватает 3 звёзд» */
  genitive: ['звезды', 'звёзд', 'звёзд'],
};

/** «12», «−3»: a task reopened after its stars were spent leaves a debt. */
export const starsNumber = (count: number) => (count < 0 ? `−${-count}` : `${count}`);

export const starsWord = (count: number, wanted: Case = 'nominative') =>
  pluralRu(Math.abs(count), ...STARS[wanted]);

/** «1 звезда», «3 звезды», «11 звёзд», or in the case that the sentence needs. */
export const starsLabel = (count: number, wanted?: Case) =>
  `${starsNumber(count)} ${starsWord(count, wanted)}`;

/** Beside a task that a child has reported as done. */
export const AWAITS_CHECK = 'ждёт проверки';

/**
 * «Маша: «Полить цветы» — готово. Засчитать 3 звезды?», or «Полить цветы» за 4 марта for a chore of that
 * day.
 */
export function checkQuestionText(
  childName: string | null,
  taskTitle: string,
  stars: number | null,
  missedDay: string | null = null,
): string {
  const who = childName ? `${childName}: ` : '';
  const which = missedDay ? ` за ${missedDay}` : '';
  const reward = stars === null ? '' : ` ${starsLabel(stars, 'accusative')}`;
  return `${who}«${taskTitle}»${which} — готово. Засчитать${reward}?`;
}

/** «Маша просит приз «Поход в кино» за 50 звёзд. Выдать?» */
export const prizeQuestionText = (childName: string | null, prizeTitle: string, price: number) =>
  `${childName ?? 'Ребёнок'} просит приз «${prizeTitle}» за ${starsLabel(price, 'accusative')}. Выдать?`;
