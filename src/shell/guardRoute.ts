import type { SessionState } from '@/data/session/useSessionState';
import { joinNavBypass } from './joinNavBypass';
import { inEntryArea, inProtectedArea } from './routeAreas';

/** The route to redirect to, or null if this one is allowed. */
export function guardRoute(
  status: SessionState['status'],
  segment?: string,
  hasInvite = false,
): '/join' | '/today' | null {
  if (status === 'anonymous' && inProtectedArea(segment)) return '/join';
  // With an invite, `/join` asks members whether they want to change families.
  if (segment === 'join' && hasInvite) return null;
  if (status === 'signedIn' && inEntryArea(segment)) {
    if (!joinNavBypass.armed) return '/today';
    joinNavBypass.armed = false;
  }
  return null;
}
