import { useEffect, useEffectEvent, useRef } from 'react';
import type { MascotTrigger } from '@/ui/mascot';
import { haptics } from '@/ui/primitives/haptics';
import type { TodayData } from '../useTodayData';

type News = {
  day: Pick<TodayData, 'loaded' | 'tasksLoaded' | 'progress' | 'stars'>;
  /** Key of the bubble that Тамиро is about to show. */
  firstKey: string | undefined;
};

/** How long a celebration takes. He doesn't nod meanwhile, which would interrupt it. */
const JOY_MS = 2000;

/** Тамиро's reactions to changes in the day. */
export function useReactions(
  { day: { loaded, tasksLoaded, progress, stars }, firstKey }: News,
  fire: (move: MascotTrigger) => void,
) {
  const gladSince = useRef(Number.NEGATIVE_INFINITY);
  const celebrate = () => {
    gladSince.current = Date.now();
    fire('celebrate');
  };

  // Before the celebrations, because the last call of `fire` wins, and they matter more than a nod.
  const nod = useEffectEvent(() => {
    if (Date.now() - gladSince.current > JOY_MS) fire('nod');
  });
  useEffect(() => {
    if (firstKey !== undefined) nod();
  }, [firstKey]);

  const isAllDone = progress.total > 0 && progress.done === progress.total;
  // Before the tasks have loaded none are done, so a day finished earlier would look like news.
  useRise(loaded && tasksLoaded ? Number(isAllDone) : null, () => {
    celebrate();
    haptics.success();
  });
  useRise(loaded ? stars : null, celebrate);
}

/** Calls `answer` when a number grows. The first known value doesn't count. */
function useRise(value: number | null, answer: () => void) {
  const seen = useRef<number | null>(null);
  const onRise = useEffectEvent(answer);

  useEffect(() => {
    if (value === null) return;
    if (seen.current !== null && value > seen.current) onRise();
    seen.current = value;
  }, [value]);
}
