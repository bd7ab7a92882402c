import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useMe } from '../session/useMe';
import { listenToChat } from './liveUpdates';

/** Mounted once for the life of the app: new replies of the assistant appear by themselves. */
export function useRootChatLiveUpdates() {
  const client = useQueryClient();
  const { memberId } = useMe();

  useEffect(() => {
    if (memberId) return listenToChat({ client, memberId });
  }, [client, memberId]);
}
