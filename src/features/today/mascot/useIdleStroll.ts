import { useEffect, useState } from 'react';
import { cancelAnimation, Easing, type SharedValue, withTiming } from 'react-native-reanimated';
import { type Leg, legMs, lookOnLeg, nextLeg, pauseMs } from './stroll';

type Conditions = {
  /** Whether he has nothing to say or do. */
  isFree: boolean;
  /** Whether he is on his feet, and not walking in. */
  isStanding: boolean;
  /** Whether he can't be seen. He then stops, and later goes on from there. */
  isResting: boolean;
  /** Whether motion is reduced. */
  isStill: boolean;
};

/** Short walks to the left of Тамиро's place. When he has something to do, he returns at once. */
export function useIdleStroll(
  offset: SharedValue<number>,
  { isFree, isStanding, isResting, isStill }: Conditions,
) {
  const [leg, setLeg] = useState<Leg | null>(null);
  const [isAway, setAway] = useState(false);

  const isPausing = isFree && isStanding && !isResting && !isStill && !leg;
  useEffect(() => {
    if (!isPausing) return;
    const timer = setTimeout(() => {
      setLeg(nextLeg(offset.get(), Math.random()));
      setAway(true);
    }, pauseMs(Math.random()));
    return () => clearTimeout(timer);
  }, [isPausing, offset]);

  const isCalledHome = !isFree && !isStill && isAway && leg?.to !== 0;
  useEffect(() => {
    if (isCalledHome) setLeg({ from: offset.get(), to: 0 });
  }, [isCalledHome, offset]);

  useEffect(() => {
    if (!leg) return;
    if (isResting) {
      cancelAnimation(offset);
      return;
    }
    const duration = legMs({ from: offset.get(), to: leg.to });
    offset.set(withTiming(leg.to, { duration, easing: Easing.linear }));
    const timer = setTimeout(() => {
      setLeg(null);
      setAway(leg.to !== 0);
    }, duration);
    return () => clearTimeout(timer);
  }, [leg, isResting, offset]);

  useEffect(() => {
    if (!isStill) return;
    setLeg(null);
    setAway(false);
    offset.set(0);
  }, [isStill, offset]);

  return { isStrolling: leg !== null, isAway, look: leg ? lookOnLeg(leg) : undefined };
}
