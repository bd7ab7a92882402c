import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { Easing, type SharedValue, withTiming } from 'react-native-reanimated';
import { consumeSplashGreeting } from '@/shell/splash/handoff';

/** Beyond the right edge of the screen. */
const FROM = 150;
const WALK = { duration: 1700, easing: Easing.linear };
const WAVE_MS = 1950;

type Entrance = {
  offset: SharedValue<number>;
  /** Whether he can be seen. */
  isReady: boolean;
  isAsleep: boolean;
  wake: () => void;
  wave: () => void;
};

/** Once per start of the app. */
let hasCome = false;

/** Тамиро walks in from the right and waves, unless he has already come from the splash screen. */
export function useWalkIn({ offset, isReady, isAsleep, wake, wave }: Entrance): boolean {
  const [isEntering, setEntering] = useState(false);
  const greetBack = useEffectEvent(wake);
  const greet = useEffectEvent(wave);

  // A layout effect, because the first frame would already show him at his place.
  useLayoutEffect(() => {
    if (!isReady || hasCome) return;
    hasCome = true;
    if (consumeSplashGreeting()) {
      if (isAsleep) greetBack();
      return;
    }
    if (isAsleep) return;

    let hasArrived = false;
    setEntering(true);
    offset.set(FROM);
    offset.set(withTiming(0, WALK));
    const arrival = setTimeout(() => {
      hasArrived = true;
      setEntering(false);
    }, WALK.duration);
    const greeting = setTimeout(greet, WAVE_MS);
    return () => {
      clearTimeout(arrival);
      clearTimeout(greeting);
      if (hasArrived) return;
      offset.set(0);
      setEntering(false);
    };
  }, [isReady, isAsleep, offset]);

  return isEntering;
}
