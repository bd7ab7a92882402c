import { useInTurn } from '../useInTurn';

/** The rows to mount: today's first, then its neighbours outwards. */
export function useRowsAround(today: number, count: number): number[] {
  const reach = useInTurn(Math.max(today, count - 1 - today));
  const first = Math.max(0, today - reach);
  const last = Math.min(count - 1, today + reach);
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}
