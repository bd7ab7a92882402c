import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { markPushPrepromptDismissed, shouldOfferPushPreprompt } from '@/data/push/preprompt';
import { useCapture } from '@/ui/capture';
import { isSheetOpen } from '@/ui/sheet/openSheets';

/** Long enough to see what day it is. */
const PAUSE_MS = 1500;

/** When to ask for notifications. Whoever leaves the tab after they were asked has answered. */
export function usePushPreprompt(isAllowed: boolean) {
  const isOffered = useIsFocused() && isAllowed;
  const capture = useCapture();
  const [visible, setVisible] = useState(false);

  // Somebody who is writing down a thought isn't interrupted. There will be a next time.
  const isInTheWay = useEffectEvent(() => capture.active || isSheetOpen());

  useEffect(() => {
    if (!isOffered) return;
    let isOver = false;
    let wasShown = false;
    const timer = setTimeout(async () => {
      if (!(await shouldOfferPushPreprompt()) || isOver || isInTheWay()) return;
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
