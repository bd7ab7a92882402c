import { hydrate, type QueryClient } from '@tanstack/react-query';
import { holdRequests } from '../api/hold';
import { clearCalendarCache } from '../cache/familyData';
import { firstPicture } from '../stores/firstPicture';
import { noteRestoredData } from './connectivity';
import { setOfflineDataAside } from './snapshot';
import { type OfflineSnapshot, snapshotFreshAt } from './snapshotFormat';

let saved: 'unused' | 'restored' | 'suspected' = 'unused';

/** Puts the saved lists on the screens, and says how old they are. False: go on without them. */
export function restoreOfflineSnapshot(client: QueryClient, snapshot: OfflineSnapshot): boolean {
  const isSuspected = saved === 'suspected';
  saved = 'unused';
  if (isSuspected) return false;
  try {
    hydrate(client, snapshot.state);
  } catch {
    clearCalendarCache(client);
    return false;
  }
  saved = 'restored';
  holdRequests(firstPicture());
  noteRestoredData(snapshotFreshAt(snapshot));
  return true;
}

export const hasRestoredSnapshot = () => saved === 'restored';

/**
 * The next start leaves it out, once. The file stays: it may be innocent, and in a tunnel it is
 * all the family has. A guilty one is replaced as soon as the service answers.
 */
export function suspectRestoredSnapshot(client: QueryClient) {
  saved = 'suspected';
  holdRequests(null);
  client.clear();
  setOfflineDataAside();
}
