import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Words at the bottom keep clear of a strip of this height by themselves. */
const LOW_STRIP = 24;

/** Where the system's own strips let things stand, in the stage's units. */
export function useEdges(scale: number) {
  const { top, bottom } = useSafeAreaInsets();
  return {
    captionTop: Math.max(52, top / scale + 22),
    skipTop: Math.max(26, top / scale + 4),
    /** How much higher than usual what can be pressed at the bottom stands: over three buttons. */
    rise: Math.max(0, bottom / scale - LOW_STRIP),
  };
}
