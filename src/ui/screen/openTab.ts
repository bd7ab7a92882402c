import { type Href, router } from 'expo-router';
import { awaitPage } from '@/ui/spoken/pageStart';

/**
 * For a screen above the tabs. Returns to the tabs below it: a second set of them would fetch and
 * animate everything twice. Opened by a deep link, the screen is replaced by new tabs.
 */
export function openTab(address: Href) {
  awaitPage();
  router.dismissTo(address);
}
