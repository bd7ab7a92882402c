import type { StarEntry } from '@/contracts/rewards';

/** «+3», «−1»: a real minus is as wide as the plus. */
export const signedStars = (delta: number) => (delta > 0 ? `+${delta}` : `−${Math.abs(delta)}`);

/** «Приз «Мороженое»», «Бонус», «Штраф», «Убрать комнату» */
export function starEntryTitle({
  kind,
  delta,
  title,
}: Pick<StarEntry, 'kind' | 'delta' | 'title'>) {
  if (kind === 'PRIZE') return title ? `Приз «${title}»` : 'Приз';
  if (kind === 'BONUS') return delta > 0 ? 'Бонус' : 'Штраф';
  return title || 'Задание';
}

export function noGoalLine({ hasPrizes, isAdult }: { hasPrizes: boolean; isAdult: boolean }) {
  if (hasPrizes) return 'Цель не выбрана — отметь приз ниже';
  return isAdult ? 'Призов пока нет — добавь на вкладке «Семья»' : 'Призы придумает взрослый';
}
