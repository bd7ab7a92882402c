import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';

const aMinute = () => MS_PER_MINUTE;
const restOfMinute = (now: Date) => MS_PER_MINUTE - (now.getTime() % MS_PER_MINUTE);

/** The time for countdowns and greetings: a new one every minute while the screen is there. */
export const useNow = (): Date => useClock(aMinute);

/** For what must not be a minute behind, such as which day is today: it turns with the clock. */
export const useMinute = (): Date => useClock(restOfMinute);

function useClock(lifeOf: (now: Date) => number): Date {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    const renew = () => setNow(new Date());
    const timer = setTimeout(renew, lifeOf(now));
    // Timers stand while a phone sleeps: in the morning it would still be last night for a while.
    const waking = AppState.addEventListener('change', (state) => state === 'active' && renew());
    return () => {
      clearTimeout(timer);
      waking.remove();
    };
  }, [now, lifeOf]);
  return now;
}
