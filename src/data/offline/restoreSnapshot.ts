import { hydrate, type QueryClient } from '@tanstack/react-query';
import { noteRestoredData } from './connectivity';
import { type OfflineSnapshot, snapshotFreshAt } from './snapshotFormat';

/** Puts the saved lists on the screens, and says how old they are. */
export function restoreOfflineSnapshot(client: QueryClient, snapshot: OfflineSnapshot) {
  hydrate(client, snapshot.state);
  noteRestoredData(snapshotFreshAt(snapshot));
}
