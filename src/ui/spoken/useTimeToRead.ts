import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';

/** How long something that goes by itself stays: people may have asked Android for more time. */
export function useTimeToRead(usualMs: number) {
  const [wished, setWished] = useState({ usualMs, ms: usualMs });

  useEffect(() => {
    AccessibilityInfo.getRecommendedTimeoutMillis(usualMs).then(
      // Hardly anybody has: nothing is drawn anew for them.
      (ms) =>
        setWished((last) => (last.usualMs === usualMs && last.ms === ms ? last : { usualMs, ms })),
      () => {},
    );
  }, [usualMs]);

  return wished.usualMs === usualMs ? wished.ms : usualMs;
}
