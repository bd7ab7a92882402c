import { useEffect, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { readFrom } from './readFrom';
import { moveSoon } from './say';

/**
 * The ref takes the screen reader to its view when it comes and at each new `moment`, since the button
 * that was pressed may be gone by then. The reader says by itself where it is, so nobody announces it.
 * What fades in can't be read before its `arrival`, in milliseconds.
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
