import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { markPushPrepromptDismissed, shouldOfferPushPreprompt } from '@/data/push/preprompt';

/** Long enough to see what day it is. */
const PAUSE_MS = 1500;

/**
 * When to ask for notifications. `isAllowed`: the member is known to agree that their messages
 * are read. Whoever leaves the tab after they were asked has answered.
 */
export function usePushPreprompt(isAllowed: boolean) {
  const isOffered = useIsFocused() && isAllowed;
  const [visible, setVisible] = useState(false);

  useEffect(() => {
    if (!isOffered) return;
    let isOver = false;
    let wasShown = false;
    const timer = setTimeout(async () => {
      if (!(await shouldOfferPushPreprompt()) || isOver) return;
      wasShown = true;
      setVisible(true);
    }, PAUSE_MS);

    return () => {
      isOver = true;
      clearTimeout(timer);
      if (wasShown) markPushPrepromptDismissed();
      setVisible(false);
    };
  }, [isOffered]);

  return { visible, onDone: () => setVisible(false) };
}
