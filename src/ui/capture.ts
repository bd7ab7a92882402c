import { createContext, use } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import type { ComposerPreset } from '@/time/recordForm/draft';

/** How a screen opens what lies over the tabs: the line, the voice panel, the camera. */
export type Capture = {
  openComposer: (preset?: ComposerPreset) => void;
  /** A plain tap: the recording runs until it is finished or cancelled in the panel. */
  holdToRecord: () => void;
  openCamera: () => void;
  /** One of the three is open, or still closing. */
  active: boolean;
  /** The toast that follows a message stands above the dock. */
  hasToast: boolean;
  /** From 0, closed, to 1, open. Whoever follows them does so without drawing anything anew. */
  composer: SharedValue<number>;
  voice: SharedValue<number>;
};

export const CaptureContext = createContext<Capture | null>(null);

export function useCapture(): Capture {
  const capture = use(CaptureContext);
  if (!capture) throw new Error('useCapture вне CaptureProvider');
  return capture;
}

/** The tabs come as the screen that asks goes. Any that come later were opened for something else. */
const WAITS_MS = 3000;

/** Room for one handler. A request answers whether anybody was there to take it. */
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
        // New tabs may have come before the old ones went.
        if (current === handler) current = null;
      };
    },
    request,
    /** For a screen that was opened by a link: the tabs that it leads to are yet to come. */
    requestSoon(...args: Parameters<Handler>) {
      if (!request(...args)) waiting = { args, until: Date.now() + WAITS_MS };
    },
  };
}

// For those who stand outside the tabs, or don't want to be drawn anew whenever `active` changes.
export const {
  register: registerComposer,
  request: requestComposer,
  requestSoon: requestComposerSoon,
} = createSlot<Capture['openComposer']>();

export const { register: registerVoiceCapture, request: requestVoiceCapture } =
  createSlot<Capture['holdToRecord']>();
