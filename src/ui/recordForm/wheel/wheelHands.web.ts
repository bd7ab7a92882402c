import type { KeyDownEvent, ScrollViewProps } from 'react-native';
import type { wheelHands as phone } from './wheelHands';

const STEPS: Record<string, number> = {
  ArrowUp: -1,
  ArrowDown: 1,
  PageUp: -5,
  PageDown: 5,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
};

/** Browsers report no drags of a scroll view, and have a mouse wheel and keys besides. */
export const wheelHands: typeof phone = (motor) => ({
  column: {
    onTouchMove: motor.hold,
    onTouchEnd: motor.release,
    onTouchCancel: motor.release,
    onWheel: motor.listen,
    onKeyDown: (event: KeyDownEvent) => {
      const rows = STEPS[event.nativeEvent.key];
      if (rows === undefined) return;
      event.preventDefault();
      motor.step(rows);
    },
    tabIndex: 0,
    style: { overscrollBehavior: 'contain' } as object,
  } as ScrollViewProps,
  // Tabbing through the rows would scroll each into view, and so turn the wheel.
  row: { tabIndex: -1 },
});
