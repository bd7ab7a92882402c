import { pluralRu } from '@/contracts/rules/plural';

/** So many characters before the end people hear of it. */
const NEAR_THE_END = 100;

/** «Поместится ещё 40 символов», «Больше не поместится», «Длиннее, чем поместится, на 3 символа» */
export function roomLeft(text: string, limit: number): string | null {
  const left = limit - text.length;
  if (left > NEAR_THE_END) return null;
  if (left === 0) return 'Больше не поместится';
  const count = Math.abs(left);
  const characters = `${count} ${pluralRu(count, 'символ', 'символа', 'символов')}`;
  return left > 0 ? `Поместится ещё ${characters}` : `Длиннее, чем поместится, на ${characters}`;
}
