import { router } from 'expo-router';
import { useEffect } from 'react';
import { useSharedContent } from '@/data/platform/sharedContent';
import { receiveShare, usePendingShare } from '@/data/stores/pendingShare';

type Where = { isSignedIn: boolean; isOnChat: boolean; isOnEntry: boolean };

/** Opens the chat for text and photos shared from other apps, as soon as a member is signed in. */
export function useIncomingShare({ isSignedIn, isOnChat, isOnEntry }: Where) {
  useSharedContent(receiveShare);

  const isWaiting = usePendingShare() !== null;
  const opensChat = isWaiting && isSignedIn && !isOnChat && !isOnEntry;
  useEffect(() => {
    if (opensChat) router.navigate('/chat');
  }, [opensChat]);
}
