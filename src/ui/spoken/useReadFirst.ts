import { useEffect, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { readFrom } from './readFrom';
import { moveSoon } from './say';

/** By then a screen reader has said that the pressed control is selected or checked. */
export const SELECTED_MS = 900;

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

  useEffect(() => {
    if (moment === null) return;
    return moveSoon(() => readFrom(view.current), arrival, true);
  }, [moment, arrival]);

  return view;
}
