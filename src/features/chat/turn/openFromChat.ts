import { type Href, router } from 'expo-router';
import { openTab } from '@/ui/screen/openTab';

const TAB = /^\/(today|calendar|lists|family)(\?|$)/;

/** A tab lies under the chat, any other screen opens above it, and once for a double tap too. */
export function openFromChat(address: string) {
  if (TAB.test(address)) openTab(address as Href);
  else router.navigate(address as Href);
}
