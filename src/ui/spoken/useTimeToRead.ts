import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';

/** How long something that goes by itself stays: people may have asked Android for more time. */
export function useTimeToRead(usualMs: number) {
  const [wished, setWished] = useState({ usualMs, ms: usualMs });

  useEffect(() => {
    AccessibilityInfo.getRecommendedTimeoutMillis(usualMs).then(
      (ms) => setWished({ usualMs, ms }),
      () => {},
    );
  }, [usualMs]);

  return wished.usualMs === usualMs ? wished.ms : usualMs;
}
