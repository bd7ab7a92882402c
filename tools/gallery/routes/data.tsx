/*
 * Combines the account, records and chat samples on one scrolling page, over a single query client
 * and session.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { useOfflineSync } from '@/data/chat/useOfflineSync';
import { useRootChatLiveUpdates } from '@/data/chat/useRootChatLiveUpdates';
import { SessionProvider, useSession } from '@/data/session/SessionProvider';
import { createQueryClient } from '@/data/sync/queryClient';
import { spacing, useThemeColor } from '@/design';
import { Account } from '../family/Account';
import { Chat } from '../family/Chat';
import { Records } from '../family/Records';

/** `/data` uses the family service as the app does, but without the app's screens. */
export default function DataRoute() {
  // Created once per mount, so the samples share one cache that later renders keep.
  const [client] = useState(createQueryClient);
  const palette = useThemeColor();
  return (
    <QueryClientProvider client={client}>
      <SessionProvider>
        <ScrollView
          style={{ backgroundColor: palette.background }}
          contentContainerStyle={{ padding: spacing.md, gap: spacing.md }}
        >
          <Family />
        </ScrollView>
      </SessionProvider>
    </QueryClientProvider>
  );
}

/**
 * The live updates and the offline sync are hooks, so they are called whatever the status is. The
 * account is shown in every state because signing in happens there, while records and chat mount
 * only for a signed-in member. Signing out unmounts them, and a half-typed message goes with them.
 */
function Family() {
  const { status } = useSession();
  useRootChatLiveUpdates();
  useOfflineSync();

  return (
    <>
      <Account />
      {status === 'signedIn' && (
        <>
          <Records />
          <Chat />
        </>
      )}
    </>
  );
}
