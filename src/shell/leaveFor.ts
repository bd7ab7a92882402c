import { type Href, router } from 'expo-router';

/** Replaces all open screens, so that «Назад» doesn't lead to them. */
export function leaveFor(place: Href) {
  if (router.canDismiss()) router.dismissAll();
  router.replace(place);
}
