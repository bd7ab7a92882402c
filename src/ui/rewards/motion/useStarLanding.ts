import { useEffect, useEffectEvent } from 'react';
import { landings } from './starFlight';

/** Calls back for each flying star that reaches the counter. */
export function useStarLanding(answer: () => void) {
  const onLanding = useEffectEvent(answer);
  useEffect(() => landings.listen(() => onLanding()), []);
}
