import { pluralRu } from '@/contracts/rules/plural';

/** The remaining room is shown once this many characters or fewer are left. */
const NEAR_THE_END = 100;

/** «Поместится ещё 40 символов», «Больше не поместится», «Слишком длинно — лишних символов: 3» */
export function roomLeft(text: string, limit: number): string | null {
  const left = limit - text.length;
  if (left > NEAR_THE_END) return null;
  if (left === 0) return 'Больше не поместится';
  if (left < 0) return `Слишком длинно — лишних символов: ${-left}`;
  return `Поместится ещё ${left} ${pluralRu(left, 'символ', 'символа', 'символов')}`;
}
