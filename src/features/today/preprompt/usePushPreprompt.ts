import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { markPushPrepromptDismissed, shouldOfferPushPreprompt } from '@/data/push/preprompt';
import { useCapture } from '@/ui/capture';
import { isSheetOpen } from '@/ui/sheet/openSheets';

/** Time to have a look at the day first. */
const PAUSE_MS = 1500;

/** When to offer notifications. Leaving the tab while the offer is open counts as declining it. */
export function usePushPreprompt(isAllowed: boolean) {
  const isOffered = useIsFocused() && isAllowed;
  const capture = useCapture();
  const [visible, setVisible] = useState(false);

  // Not while the member is writing something. It is offered another time.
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
