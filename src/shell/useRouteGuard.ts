import { useGlobalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import type { SessionState } from '@/data/session/useSessionState';
import { guardRoute } from './guardRoute';
import { leaveFor } from './leaveFor';
import { inEntryArea, inProtectedArea } from './routeAreas';

/** Moves people to where they belong, only when they sign in or out or enter another area. */
export function useRouteGuard(status: SessionState['status'], area?: string) {
  const isProtected = inProtectedArea(area);
  const isEntry = inEntryArea(area);
  const [invite] = [useGlobalSearchParams().code].flat();

  const guard = useEffectEvent(() => {
    const target = guardRoute(status, area, Boolean(invite));
    // What lies beneath belongs to the same area: «Назад» would only lead to the guard again.
    if (target) leaveFor(target);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are the moments to look.
  useEffect(() => guard(), [status, isProtected, isEntry]);
}
