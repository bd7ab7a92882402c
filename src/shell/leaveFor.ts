import { type Href, router } from 'expo-router';

/** Goes there for good: «Назад» finds none of the screens that were open before. */
export function leaveFor(place: Href) {
  if (router.canDismiss()) router.dismissAll();
  router.replace(place);
}
