/*
 * Ties two background jobs to the signed-in member: watching the connection and sending what waits
 * in the outbox. While nobody is signed in, `memberId` is empty and neither runs.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { offlineStorageAvailable } from '../offline/files';
import { watchConnection } from '../offline/watchConnection';
import { useSession } from '../session/SessionProvider';
import { sendWaitingMessages } from './sendWaitingMessages';

/** Mounted once for the life of the app: watches the connection and sends queued messages. */
export function useOfflineSync() {
  const client = useQueryClient();
  const { member, refresh } = useSession();
  const memberId = member?.id ?? '';
  const timezone = member?.timezone ?? 'Europe/Moscow';

  useEffect(() => {
    if (memberId) return watchConnection(refresh);
  }, [memberId, refresh]);

  // A change of member or timezone runs the returned cleanup before the sender starts again with
  // the new values.
  useEffect(() => {
    if (memberId && offlineStorageAvailable) {
      return sendWaitingMessages({ client, memberId, timezone });
    }
  }, [client, memberId, timezone]);
}
