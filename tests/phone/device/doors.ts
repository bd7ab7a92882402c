import { setTimeout as pause } from 'node:timers/promises';
import { listen, tell } from './events';
import { provide } from './nativeModule';
import { phone } from './phone';

/** How the world comes into the app: links and what other apps share. */

type Share = { text?: string; files?: object[] };

let link: string | null = null;
let share: Share | null = null;

const linking = provide('ExpoLinking', { getLinkingURL: () => link, clearInitialURL: () => {} });

const shares = provide('ExpoShareIntentModule', {
  getShareIntent: async () => {
    // Kotlin answers from a thread of its own, when whoever asked has begun to listen.
    await pause(0);
    // A slip of its Kotlin: the type of a single file stands among the files.
    const files = share?.files && [...share.files, ['type', 'file']];
    if (share) shares.emit('onChange', { value: { ...share, files } });
    share = null;
  },
  clearShareIntent: () => {
    share = null;
  },
  hasShareIntent: () => share !== null,
});

/** React Native's own module for links, which the app's packages ask as well. */
export const Linking = {
  getInitialURL: async () => link,
  openURL: async (url: string) => phone.does('openURL', url),
  canOpenURL: async () => true,
  openSettings: async () => phone.does('openSettings'),
  addEventListener: (event: string, listener: () => void) => listen(`Linking.${event}`, listener),
};

export const doors = {
  /** A link that is pressed somewhere. It starts the app, or reaches the one that is open. */
  openLink(url: string) {
    link = url;
    tell('Linking.url', { url });
    linking.emit('onURLReceived', { url });
  },
  /** Waits until the app asks for it, which it does at its start and each time it comes back. */
  share(intent: Share) {
    share = intent;
  },
  reset() {
    link = null;
    share = null;
  },
};
