import { useEffect, useState } from 'react';

const MINUTE_MS = 60_000;

/** The time for countdowns and greetings: a new one every minute while the screen is there. */
export function useNow(): Date {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    const timer = setInterval(() => setNow(new Date()), MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
  return now;
}
