import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useMe } from '../session/useMe';
import { listenToChat } from './liveUpdates';

/** Mounted once for the life of the app: what the assistant says appears by itself. */
export function useRootChatLiveUpdates() {
  const client = useQueryClient();
  const { memberId } = useMe();

  useEffect(() => {
    if (memberId) return listenToChat({ client, memberId });
  }, [client, memberId]);
}
