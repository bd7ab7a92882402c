import { useEffect, useState } from 'react';
import { cancelAnimation, Easing, type SharedValue, withTiming } from 'react-native-reanimated';
import { type Leg, legMs, lookOnLeg, nextLeg, pauseMs } from './stroll';

type Conditions = {
  /** He has nothing to say and nothing to do. */
  isFree: boolean;
  /** He is on his feet, and not on his way in. */
  isStanding: boolean;
  /** Nobody sees him: he stops where he is, and later goes on from there. */
  isResting: boolean;
  /** Motion is reduced. */
  isStill: boolean;
};

/** Little walks to the left of his place. When he is needed, he comes back at once. */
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
