import type { SessionState } from '@/data/session/createSession';
import { joinNavBypass } from './joinNavBypass';
import { inEntryArea, inProtectedArea } from './routeAreas';

/** Where somebody who stands on this route must go instead; null lets them stay. */
export function guardRoute(
  status: SessionState['status'],
  segment?: string,
): '/join' | '/today' | null {
  if (status === 'anonymous' && inProtectedArea(segment)) return '/join';
  if (status === 'signedIn' && inEntryArea(segment)) {
    if (!joinNavBypass.armed) return '/today';
    joinNavBypass.armed = false;
  }
  return null;
}
