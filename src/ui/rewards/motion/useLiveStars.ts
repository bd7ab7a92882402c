import { useOnChange } from '@/ui/useOnChange';
import { useCountUp } from './useCountUp';
import { usePop } from './usePop';

/** A balance that counts to each new value. It pops when it grows, but not when stars are spent. */
export function useLiveStars(count: number) {
  const shown = useCountUp(count);
  const { style, pop } = usePop();
  useOnChange(count, (now, before) => {
    if (now > before) pop();
  });
  return { shown, style, pop };
}
