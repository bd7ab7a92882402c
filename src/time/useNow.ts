import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';

const aMinute = () => MS_PER_MINUTE;
const restOfMinute = (now: Date) => MS_PER_MINUTE - (now.getTime() % MS_PER_MINUTE);

/** The current time, for countdowns and greetings. Re-renders every minute. */
export const useNow = (): Date => useClock(aMinute);

/** For what must change on time, such as the current day: re-renders when a new minute begins. */
export const useMinute = (): Date => useClock(restOfMinute);

function useClock(lifeOf: (now: Date) => number): Date {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    const renew = () => setNow(new Date());
    const timer = setTimeout(renew, lifeOf(now));
    // Timers stop while a phone sleeps: in the morning the screen would still show last night.
    const waking = AppState.addEventListener('change', (state) => state === 'active' && renew());
    return () => {
      clearTimeout(timer);
      waking.remove();
    };
  }, [now, lifeOf]);
  return now;
}
