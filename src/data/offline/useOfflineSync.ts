/*
 * Ties two jobs to the session: waiting for the connection while a member is offline, and sending
 * the outbox while one is signed in. What each job returns is the effect's cleanup, so the old one
 * ends before its successor starts.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useSession } from '../session/SessionProvider';
import { awaitReconnection } from './awaitReconnection';
import { useConnectivity } from './connectivity';
import { offlineStorageAvailable } from './files';
import { sendWaitingMessages } from './sendWaitingMessages';

/** Mounted once for the life of the app: notices the connection's return and sends what waited. */
export function useOfflineSync() {
  const client = useQueryClient();
  const { member, refresh } = useSession();
  const { reach } = useConnectivity();
  // The effects depend on these strings, so a reloaded member with the same values restarts
  // nothing.
  const memberId = member?.id ?? '';
  const timezone = member?.timezone ?? 'Europe/Moscow';
  const isOffline = memberId !== '' && reach === 'offline';

  useEffect(() => {
    if (isOffline) return awaitReconnection(refresh);
  }, [isOffline, refresh]);

  useEffect(() => {
    if (memberId && offlineStorageAvailable) {
      return sendWaitingMessages({ client, memberId, timezone });
    }
  }, [client, memberId, timezone]);
}
