import { useGlobalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import type { SessionState } from '@/data/session/useSessionState';
import { guardRoute } from './guardRoute';
import { leaveFor } from './leaveFor';
import { inEntryArea, inProtectedArea } from './routeAreas';

/**
 * Redirects from a forbidden route: after a sign-in or sign-out, on entering another area, and from
 * one entry screen to the next.
 */
export function useRouteGuard(status: SessionState['status'], area?: string) {
  const isProtected = inProtectedArea(area);
  const entry = inEntryArea(area) && area;
  const [invite] = [useGlobalSearchParams().code].flat();

  const guard = useEffectEvent(() => {
    const target = guardRoute(status, area, Boolean(invite));
    // Not only the current screen: those behind it are in the same area, so «Назад» would lead to
    // the next redirect.
    if (target) leaveFor(target);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when one of these changes.
  useEffect(() => guard(), [status, isProtected, entry, invite]);
}
