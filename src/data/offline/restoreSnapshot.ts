import { hydrate, type QueryClient } from '@tanstack/react-query';
import { holdRequests } from '../api/hold';
import { clearFamilyCache } from '../cache/familyData';
import { listedUntil } from '../cache/listedUntil';
import { firstPaint } from '../stores/firstPaint';
import { noteRestoredData } from './connectivity';
import { setOfflineDataAside } from './snapshot';
import { type OfflineSnapshot, snapshotFreshAt } from './snapshotFormat';

let saved: 'unused' | 'restored' | 'suspected' = 'unused';

/** Puts the persisted data into the cache. Returns false if the app has to start without it. */
export function restoreOfflineSnapshot(client: QueryClient, snapshot: OfflineSnapshot): boolean {
  const isSuspected = saved === 'suspected';
  saved = 'unused';
  if (isSuspected) return false;
  try {
    hydrate(client, snapshot.state);
  } catch {
    clearFamilyCache(client);
    return false;
  }
  saved = 'restored';
  listedUntil.set(snapshot.listedUntil ?? 0);
  holdRequests(firstPaint());
  noteRestoredData(snapshotFreshAt(snapshot));
  return true;
}

export const hasRestoredSnapshot = () => saved === 'restored';

/**
 * Makes the app render once without the persisted data. The file stays: it may not be the cause,
 * and offline it is all that the family has. The next fetched data replaces it anyway.
 */
export function suspectRestoredSnapshot(client: QueryClient) {
  saved = 'suspected';
  holdRequests(null);
  client.clear();
  setOfflineDataAside();
}
