/*
 * Mounts the app's screens and keeps its long-running hooks alive above them. The session's status
 * and the first segment of the route are read here once and handed to the hooks as plain flags, so
 * that sharing, notifications and the route guard judge by the same render.
 */
import { useSegments } from 'expo-router';
import { useOfflineSync } from '@/data/chat/useOfflineSync';
import { useRootChatLiveUpdates } from '@/data/chat/useRootChatLiveUpdates';
import { useHintsOwner } from '@/data/hints/store';
import { useSession } from '@/data/session/SessionProvider';
import { useFreshScreens } from '@/data/sync/useFreshScreens';
import { AppColumn } from './AppColumn';
import { FirstPhrase } from './incoming/FirstPhrase';
import { useFirstPhraseHandoff } from './incoming/useFirstPhraseHandoff';
import { useIncomingShare } from './incoming/useIncomingShare';
import { useNativeDeviceSync } from './incoming/useNativeDeviceSync';
import { useNativeNotificationTap } from './incoming/useNativeNotificationTap';
import { inEntryArea } from './routeAreas';
import { useNotedArea } from './tabs/useFollowsEntry';
import { useAppActivity } from './useAppActivity';
import { useFirstPaint } from './useFirstPaint';
import { useRouteGuard } from './useRouteGuard';

/** The screens, and the hooks that run as long as the app does. */
export function Navigation({ isOpen }: { isOpen: boolean }) {
  const { status, member } = useSession();
  const segments: string[] = useSegments();
  // Groups count as segments: `/today` gives `(tabs)`, `/chat` gives `chat`. At the root it is
  // undefined.
  const area = segments[0];
  // Nothing below navigates before the start route is known.
  const isSignedIn = isOpen && status === 'signedIn';

  useHintsOwner(member?.id ?? null);
  // Before `useNativeNotificationTap`, so that the tap that started the app is counted, too.
  useAppActivity();
  useNativeNotificationTap(isSignedIn);
  useNativeDeviceSync(isSignedIn);
  useRootChatLiveUpdates();
  useOfflineSync();
  useFreshScreens();
  useIncomingShare({ isSignedIn, isOnChat: area === 'chat', isOnEntry: inEntryArea(area) });
  useFirstPhraseHandoff(isSignedIn && area === '(tabs)');
  useRouteGuard(status, area);
  useNotedArea(area);
  useFirstPaint(isOpen);

  // Has to stay below the hooks: React needs the same hooks in each render, and they already run
  // while the start route is unknown.
  if (!isOpen) return null;
  return (
    <>
      <AppColumn />
      <FirstPhrase isOnChat={area === 'chat'} />
    </>
  );
}
