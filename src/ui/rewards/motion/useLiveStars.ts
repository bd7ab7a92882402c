import { useOnChange } from '@/ui/useOnChange';
import { useCountUp } from './useCountUp';
import { usePop } from './usePop';

/** A balance that runs to each new count and pops when it grows. Stars that are spent leave quietly. */
export function useLiveStars(count: number) {
  const shown = useCountUp(count);
  const { style, pop } = usePop();
  useOnChange(count, (now, before) => {
    if (now > before) pop();
  });
  return { shown, style, pop };
}
