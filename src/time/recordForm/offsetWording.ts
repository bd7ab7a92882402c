import { MINUTES_PER_DAY } from '@/contracts/rules/zonedTime';

/** «за 10 мин», «за час», «за 2 ч», «за 2 дн.» */
export function reminderOffsetLabel(offset: number): string {
  if (offset < 60 || offset % 60 !== 0) return `за ${offset} мин`;
  if (offset === 60) return 'за час';
  if (offset === MINUTES_PER_DAY) return 'за день';
  return offset % MINUTES_PER_DAY === 0
    ? `за ${offset / MINUTES_PER_DAY} дн.`
    : `за ${offset / 60} ч`;
}

/** «Напомню за 10 мин, за час»: the short form, for offsets alone. */
export function reminderSummary(offsets: readonly number[]): string | null {
  if (offsets.length === 0) return null;
  const labels = [...offsets].sort((a, b) => a - b).map(reminderOffsetLabel);
  return `Напомню ${labels.join(', ')}`;
}
