import type { SessionState } from '@/data/session/useSessionState';
import { joinNavBypass } from './joinNavBypass';
import { inEntryArea, inProtectedArea } from './routeAreas';

/** Where somebody who stands on this route must go instead; null lets them stay. */
export function guardRoute(
  status: SessionState['status'],
  segment?: string,
  hasInvite = false,
): '/join' | '/today' | null {
  if (status === 'anonymous' && inProtectedArea(segment)) return '/join';
  // The front door asks a member who opens an invite whether they want to change families.
  if (segment === 'join' && hasInvite) return null;
  if (status === 'signedIn' && inEntryArea(segment)) {
    if (!joinNavBypass.armed) return '/today';
    joinNavBypass.armed = false;
  }
  return null;
}
