import { type Href, router } from 'expo-router';
import { openTab } from '@/ui/screen/openTab';

const TAB = /^\/(today|calendar|lists|family)(\?|$)/;

/** Tabs are below the chat, other screens open on top. A double tap opens only one. */
export function openFromChat(address: string) {
  if (TAB.test(address)) openTab(address as Href);
  else router.navigate(address as Href);
}
