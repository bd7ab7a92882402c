import { useEffect, useEffectEvent, useRef } from 'react';
import type { MascotTrigger } from '@/ui/mascot';
import { haptics } from '@/ui/primitives/haptics';
import type { TodayData } from '../useTodayData';

type News = {
  day: Pick<TodayData, 'loaded' | 'tasksLoaded' | 'progress' | 'stars'>;
  /** What he is about to say. */
  firstKey: string | undefined;
};

/** How long he is glad. News that come meanwhile find him so. */
const JOY_MS = 2000;

/** How Тамиро takes the news of the day. */
export function useReactions(
  { day: { loaded, tasksLoaded, progress, stars }, firstKey }: News,
  fire: (move: MascotTrigger) => void,
) {
  const gladSince = useRef(Number.NEGATIVE_INFINITY);
  const celebrate = () => {
    gladSince.current = Date.now();
    fire('celebrate');
  };

  // First, since the last wish counts: joy over what is done is worth more than a nod.
  const nod = useEffectEvent(() => {
    if (Date.now() - gladSince.current > JOY_MS) fire('nod');
  });
  useEffect(() => {
    if (firstKey !== undefined) nod();
  }, [firstKey]);

  const isAllDone = progress.total > 0 && progress.done === progress.total;
  // Before the tasks are there nothing is done, and a day finished long ago would look like news.
  useRise(loaded && tasksLoaded ? Number(isAllDone) : null, () => {
    celebrate();
    haptics.success();
  });
  useRise(loaded ? stars : null, celebrate);
}

/** Answers a number that grows. What it was before anything was known doesn't count. */
function useRise(value: number | null, answer: () => void) {
  const seen = useRef<number | null>(null);
  const onRise = useEffectEvent(answer);

  useEffect(() => {
    if (value === null) return;
    if (seen.current !== null && value > seen.current) onRise();
    seen.current = value;
  }, [value]);
}
