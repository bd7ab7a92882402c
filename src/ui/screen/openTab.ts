import { type Href, router } from 'expo-router';
import { awaitPage } from '@/ui/spoken/pageStart';

/**
 * For a screen above the tabs. It closes down to the tabs that lie beneath: a second set of them
 * would ask and animate everything twice. Opened by a link, it has none, and gives way to new ones.
 */
export function openTab(address: Href) {
  awaitPage();
  router.dismissTo(address);
}
