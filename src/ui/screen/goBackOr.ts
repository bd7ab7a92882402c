import { type Href, router } from 'expo-router';

/** A screen opened by a deep link has no previous screen, and needs another way out. */
export function goBackOr(wayOut: Href) {
  if (router.canGoBack()) router.back();
  else router.replace(wayOut);
}
