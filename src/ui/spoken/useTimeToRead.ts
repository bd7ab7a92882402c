import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';

/** How long something that disappears by itself stays: people can ask Android for more time. */
export function useTimeToRead(usualMs: number) {
  const [wished, setWished] = useState({ usualMs, ms: usualMs });

  useEffect(() => {
    AccessibilityInfo.getRecommendedTimeoutMillis(usualMs).then(
      // Hardly anybody has, and without a change there is no re-render.
      (ms) =>
        setWished((last) => (last.usualMs === usualMs && last.ms === ms ? last : { usualMs, ms })),
      () => {},
    );
  }, [usualMs]);

  return wished.usualMs === usualMs ? wished.ms : usualMs;
}
