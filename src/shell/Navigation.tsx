import { useSegments } from 'expo-router';
import { hide as hideSystemSplash } from 'expo-splash-screen';
import { useEffect } from 'react';
import { useFreshScreens } from '@/data/cache/useFreshScreens';
import { useRootChatLiveUpdates } from '@/data/chat/useRootChatLiveUpdates';
import { useHintsOwner } from '@/data/hints/store';
import { useOfflineSync } from '@/data/offline/useOfflineSync';
import { useSession } from '@/data/session/SessionProvider';
import { AppColumn } from './AppColumn';
import { FirstPhrase } from './incoming/FirstPhrase';
import { useFirstPhraseHandoff } from './incoming/useFirstPhraseHandoff';
import { useIncomingShare } from './incoming/useIncomingShare';
import { useNativeDeviceSync } from './incoming/useNativeDeviceSync';
import { useNativeNotificationTap } from './incoming/useNativeNotificationTap';
import { inEntryArea } from './routeAreas';
import { useAppActivity } from './useAppActivity';
import { useFirstPicture } from './useFirstPicture';
import { useRouteGuard } from './useRouteGuard';

/** What runs for as long as the app does, whichever screen shows. */
export function Navigation({ splash }: { splash: boolean }) {
  const { status, member } = useSession();
  const segments: string[] = useSegments();
  const area = segments[0];
  const isLoading = status === 'loading';
  const isSignedIn = status === 'signedIn';

  useHintsOwner(member?.id ?? null);
  // Ahead of the taps: the one that started the app is counted, too.
  useAppActivity();
  useNativeNotificationTap({ isSignedIn, isStarting: area === undefined });
  useNativeDeviceSync(isSignedIn);
  useRootChatLiveUpdates();
  useOfflineSync();
  useFreshScreens();
  useIncomingShare({ isSignedIn, isOnChat: area === 'chat', isOnEntry: inEntryArea(area) });
  useFirstPhraseHandoff(isSignedIn && area === '(tabs)');
  useRouteGuard(status, area);
  // «/» has no area and shows nothing: it only leads on.
  useFirstPicture(!isLoading && area !== undefined);

  useEffect(() => {
    if (!splash && !isLoading) hideSystemSplash();
  }, [splash, isLoading]);

  if (isLoading) return null;
  return (
    <>
      <AppColumn />
      <FirstPhrase />
    </>
  );
}
