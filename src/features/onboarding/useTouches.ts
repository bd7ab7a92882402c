import {
  usePanGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import type { SharedValue } from 'react-native-reanimated';
import type { Point } from './heap/physics';
import type { Finger } from './heap/useHeap';
import { HEAVE } from './stage';

type Options = {
  /** Clock time in seconds. */
  t: SharedValue<number>;
  scale: number;
  finger: Finger;
  onTap: (point: Point) => void;
};

/** A tap takes a word, a dragging finger scatters the heap. One touch can do both. */
export function useTouches({ t, scale, finger, onTap }: Options) {
  const follow = ({ x, y }: Point) => {
    'worklet';
    finger.x.set(x / scale);
    finger.y.set(y / scale);
  };
  const drag = usePanGesture({
    minDistance: 8,
    // Otherwise, on a phone, a press on a button would be cancelled as soon as the finger slips.
    cancelsJSResponder: false,
    onActivate: (at) => {
      if (t.get() >= HEAVE) return;
      follow(at);
      finger.on.set(1);
    },
    onUpdate: follow,
    onFinalize: () => finger.on.set(0),
  });
  const tap = useTapGesture({
    runOnJS: true,
    cancelsJSResponder: false,
    onActivate: ({ x, y }) => onTap({ x: x / scale, y: y / scale }),
  });
  return useSimultaneousGestures(drag, tap);
}
