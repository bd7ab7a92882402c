import { router, usePathname } from 'expo-router';
import { useEffect } from 'react';
import { notifications } from '@/data/platform/notifications';
import { childJoinStore } from '@/data/session/childJoinStore';
import { useSession } from '@/data/session/SessionProvider';
import { sessionStore } from '@/data/session/tokenStore';
import { notificationUrl } from './incoming/pushPayload';
import { TAB_NAMES } from './tabs/tabs';

/**
 * Decides where the app opens, unless an address says so or storage did (`prepareStart.ts`). «/»
 * names no screen, and none is drawn before this is known. Whatever leads further waits for it, too.
 */
export function useOpening(): boolean {
  const { status } = useSession();
  const isOpen = usePathname() !== '/';

  useEffect(() => {
    if (isOpen || status === 'loading') return;
    let isOutdated = false;
    findOpening(status === 'signedIn').then((place) => {
      // Nothing is drawn that could lie beneath. `replace` would begin the whole app anew.
      if (!isOutdated) router.navigate(place);
    });
    return () => {
      isOutdated = true;
    };
  }, [isOpen, status]);

  return isOpen && status !== 'loading';
}

export async function findOpening(isSignedIn: boolean) {
  if (isSignedIn) return tappedTab() ?? '/today';
  return (await isKnownHere().catch(() => true)) ? '/join' : '/onboarding';
}

/** «Назад» leaves the app from the tab that a notification has opened it with. */
function tappedTab() {
  const place = notificationUrl(notifications.untaken()?.data);
  return TAB_NAMES.some((name) => place?.split('?')[0] === `/${name}`) ? place : null;
}

/** Whoever has seen the story, or waits for the adults' answer, which the front door asks for. */
async function isKnownHere() {
  const found = await Promise.all([childJoinStore.waiting(), sessionStore.isOnboardingSeen()]);
  return found.includes(true);
}
