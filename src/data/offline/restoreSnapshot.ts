import { hydrate, type QueryClient } from '@tanstack/react-query';
import { noteRestoredData } from './connectivity';
import { clearOfflineStorage } from './files';
import { setOfflineDataAside } from './snapshot';
import { type OfflineSnapshot, snapshotFreshAt } from './snapshotFormat';

let isRestored = false;

/** Puts the saved lists on the screens, and says how old they are. False: the cache refused them. */
export function restoreOfflineSnapshot(client: QueryClient, snapshot: OfflineSnapshot): boolean {
  try {
    hydrate(client, snapshot.state);
  } catch {
    discardRestoredSnapshot(client);
    return false;
  }
  isRestored = true;
  noteRestoredData(snapshotFreshAt(snapshot));
  return true;
}

export const hasRestoredSnapshot = () => isRestored;

/** It did more harm than good. Unsent messages stay. */
export function discardRestoredSnapshot(client: QueryClient) {
  isRestored = false;
  client.clear();
  setOfflineDataAside();
  clearOfflineStorage(['cache']);
}
