import { useEffect, useEffectEvent, useState } from 'react';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { useIsAway } from './useIsAway';

/** Longer than most people take from one row to the next. Slow hands get up to twice as much. */
const STILL_MS = 2000;
/** A screen reader's focus moves with its row, and would only find the rows that are done. */
const STILL_FOR_SCREEN_READER_MS = 800;
/** After a longer pause, it is another series of taps. Long enough for one that was ignored. */
const LONGEST_PAUSE_MS = 6000;

const lists = new Set<(ms: number) => void>();
let lastTapAt = Number.NEGATIVE_INFINITY;

/**
 * Call it at a tap that makes rows leave or move. A finger sets out before the eye sees its row
 * move, and would hit the neighbour. So all rows keep their places until nobody has tapped for a
 * while, and the tap only changes how its own row looks.
 */
export function holdStill() {
  const now = performance.now();
  const pause = now - lastTapAt;
  lastTapAt = now;
  const isSeries = pause < LONGEST_PAUSE_MS;
  const stillMs = isSeries ? Math.min(Math.max(1.5 * pause, STILL_MS), 2 * STILL_MS) : STILL_MS;
  for (const hold of lists) hold(stillMs);
}

/**
 * For the data that places the rows of a list. Follows it, except for a while after `holdStill`.
 *
 * With `useReadsOn`, the rows also keep their places while somebody reads further down: if ticked
 * rows left, whatever is being read would move up, and some rows would never be seen.
 */
export function useHeldStill<Value>(value: Value, readsOn = false): Value {
  const hasScreenReader = useScreenReader();
  const [held, setHeld] = useState<{ value: Value; ms: number } | null>(null);
  const isReading = readsOn && !hasScreenReader;
  // The rows leave while nobody looks, and not under the finger of somebody who has come back.
  const isAway = useIsAway();
  const [wasAway, setWasAway] = useState(isAway);
  if (isAway !== wasAway) {
    setWasAway(isAway);
    if (held) setHeld({ ...held, value });
  }
  const shown = held && !isAway ? held.value : value;
  const hold = useEffectEvent((ms: number) => {
    setHeld({ value: shown, ms: hasScreenReader ? STILL_FOR_SCREEN_READER_MS : ms });
  });

  useEffect(() => {
    const list = (ms: number) => hold(ms);
    lists.add(list);
    return () => void lists.delete(list);
  }, []);

  useEffect(() => {
    if (isReading && !held) hold(STILL_MS);
  }, [held, isReading]);

  useEffect(() => {
    if (!held || isReading) return;
    const timer = setTimeout(() => setHeld(null), held.ms);
    return () => clearTimeout(timer);
  }, [held, isReading]);

  return shown;
}
