import { sessionStore } from '@/data/api/tokenStore';
import { notifications } from '@/data/platform/notifications';
import { childJoinStore } from '@/data/session/childJoinStore';
import { notificationUrl } from './incoming/pushPayload';
import { TAB_NAMES } from './tabs/tabs';

/** The first screen, unless a deep link names one. */
export async function findStartRoute(isSignedIn: boolean) {
  if (isSignedIn) return tappedTab() ?? '/today';
  return (await isKnownHere().catch(() => true)) ? '/join' : '/onboarding';
}

/** A tab that the tapped notification opens. Starting there, «Назад» leaves the app. */
function tappedTab() {
  const place = notificationUrl(notifications.untaken()?.data);
  return TAB_NAMES.some((name) => place?.split('?')[0] === `/${name}`) ? place : null;
}

/** Onboarding was seen, or a child waits to be let in: `/join` shows the adults' answer. */
async function isKnownHere() {
  const found = await Promise.all([childJoinStore.waiting(), sessionStore.isOnboardingSeen()]);
  return found.includes(true);
}
