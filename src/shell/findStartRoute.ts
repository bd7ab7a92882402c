import { sessionStore } from '@/data/api/tokenStore';
import { notifications } from '@/data/platform/notifications';
import { childJoinStore } from '@/data/session/childJoinStore';
import { notificationUrl } from './incoming/pushPayload';
import { TAB_NAMES } from './tabs/tabs';

/** Where the app opens when no address says so. */
export async function findStartRoute(isSignedIn: boolean) {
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
