import { createContext, use } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import type { ComposerPreset } from '@/time/recordForm/draft';

/** Opens the overlays above the tabs: the composer, the voice panel and the camera. */
export type Capture = {
  openComposer: (preset?: ComposerPreset) => void;
  /** Starts with a plain tap: the recording runs until it is finished or cancelled in the panel. */
  holdToRecord: () => void;
  openCamera: () => void;
  /** One of the three overlays is open, or still closing. */
  active: boolean;
  /** The toast about a sent message is visible above the dock. */
  hasToast: boolean;
  /** From 0, closed, to 1, open. Shared values: following them re-renders nothing. */
  composer: SharedValue<number>;
  voice: SharedValue<number>;
};

export const CaptureContext = createContext<Capture | null>(null);

export function useCapture(): Capture {
  const capture = use(CaptureContext);
  if (!capture) throw new Error('useCapture вне CaptureProvider');
  return capture;
}

/** A request waits this long for the tabs to mount. Later they have opened for another reason. */
const WAITS_MS = 3000;

/** Holds one handler. A request returns whether there was one to take it. */
function createSlot<Handler extends (...args: never[]) => void>() {
  let current: Handler | null = null;
  let waiting: { args: Parameters<Handler>; until: number } | null = null;

  function request(...args: Parameters<Handler>): boolean {
    const handler = current;
    handler?.(...args);
    return handler !== null;
  }

  return {
    register(handler: Handler) {
      current = handler;
      const waited = waiting;
      waiting = null;
      if (waited && Date.now() < waited.until) handler(...waited.args);
      return () => {
        // New tabs may mount before the previous ones unmount.
        if (current === handler) current = null;
      };
    },
    request,
    /** For a screen opened by a deep link: the tabs that it leads to haven't mounted yet. */
    requestSoon(...args: Parameters<Handler>) {
      if (!request(...args)) waiting = { args, until: Date.now() + WAITS_MS };
    },
  };
}

// For code outside the tabs, and for components that mustn't re-render whenever `active` changes.
export const {
  register: registerComposer,
  request: requestComposer,
  requestSoon: requestComposerSoon,
} = createSlot<Capture['openComposer']>();

export const { register: registerVoiceCapture, request: requestVoiceCapture } =
  createSlot<Capture['holdToRecord']>();
