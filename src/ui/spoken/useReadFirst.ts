import { use, useEffect, useEffectEvent, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { Beneath } from './Beneath';
import { readFrom } from './readFrom';
import { moveSoon } from './say';

/** By then a screen reader has said that the pressed control is selected or checked. */
export const SELECTED_MS = 900;

/** A sheet that is closing above the view may take this long on a busy phone. */
const CLOSING_MS = 1000;
const TRY_AGAIN_MS = 100;

/**
 * The ref moves the screen reader to its view on mount and at each new `moment`, because the
 * pressed button may have unmounted. The view is then read, so it needs no announcement. A view
 * that fades in can't be read before its `arrival`, in milliseconds.
 */
export function useReadFirst<View extends ViewInstance>(
  moment: string | null = 'now',
  arrival = 300,
) {
  const view = useRef<View>(null);
  const isBeneath = use(Beneath);
  const isCovered = useEffectEvent(() => isBeneath());

  useEffect(() => {
    if (moment === null) return;
    let cancel = () => {};
    const move = (closingMs: number) => {
      if (isCovered() && closingMs < CLOSING_MS) {
        cancel = moveSoon(() => move(closingMs + TRY_AGAIN_MS), TRY_AGAIN_MS, true);
      } else readFrom(view.current);
    };
    cancel = moveSoon(() => move(0), arrival, true);
    return () => cancel();
  }, [moment, arrival]);

  return view;
}
