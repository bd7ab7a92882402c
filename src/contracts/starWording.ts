import { pluralRu } from './rules/plural';

/** «12», «−3»: a task reopened after its stars were spent leaves a debt. */
export const starsNumber = (count: number) => (count < 0 ? `−${-count}` : `${count}`);

export const starsWord = (count: number) => pluralRu(Math.abs(count), 'звезда', 'звезды', 'звёзд');

/** «1 звезда», «3 звезды», «11 звёзд» */
export const starsLabel = (count: number) => `${starsNumber(count)} ${starsWord(count)}`;

/** «Маша: «Полить цветы» — готово. Засчитать 3 звезды?» */
export function checkQuestionText(
  childName: string | null,
  taskTitle: string,
  stars: number | null,
): string {
  const who = childName ? `${childName}: ` : '';
  const reward = stars === null ? '' : ` ${starsLabel(stars)}`;
  return `${who}«${taskTitle}» — готово. Засчитать${reward}?`;
}

/** «Маша просит приз «Поход в кино» за 50 звёзд. Выдать?» */
export const prizeQuestionText = (childName: string | null, prizeTitle: string, price: number) =>
  `${childName ?? 'Ребёнок'} просит приз «${prizeTitle}» за ${starsLabel(price)}. Выдать?`;
