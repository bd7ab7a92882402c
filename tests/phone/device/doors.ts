import { setTimeout as pause } from 'node:timers/promises';
import { listen, tell } from './events';
import { provide } from './nativeModule';
import { phone } from './phone';

/** What other apps send to this one: deep links and shared content. */

type Share = { text?: string; files?: object[] };

let link: string | null = null;
let share: Share | null = null;

const linking = provide('ExpoLinking', { getLinkingURL: () => link, clearInitialURL: () => {} });

const shares = provide('ExpoShareIntentModule', {
  getShareIntent: async () => {
    // Kotlin responds from a thread of its own, when the caller has subscribed.
    await pause(0);
    // A fault of its Kotlin code: the type of a single file is among the files.
    const files = share?.files && [...share.files, ['type', 'file']];
    if (share) shares.emit('onChange', { value: { ...share, files } });
    share = null;
  },
  clearShareIntent: () => {
    share = null;
  },
  hasShareIntent: () => share !== null,
});

/** React Native's own module for links, which the app's packages use as well. */
export const Linking = {
  getInitialURL: async () => link,
  openURL: async (url: string) => phone.does('openURL', url),
  canOpenURL: async () => true,
  openSettings: async () => phone.does('openSettings'),
  addEventListener: (event: string, listener: () => void) => listen(`Linking.${event}`, listener),
};

export const doors = {
  /** A link pressed in another app. It starts ours, or reaches the running one. */
  openLink(url: string) {
    link = url;
    tell('Linking.url', { url });
    linking.emit('onURLReceived', { url });
  },
  /** Waits until the app asks for it: at its start, and whenever it returns to the foreground. */
  share(intent: Share) {
    share = intent;
  },
  reset() {
    link = null;
    share = null;
  },
};
