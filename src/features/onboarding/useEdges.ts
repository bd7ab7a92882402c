import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** A strip with no more than a handle for gestures is lower; three buttons need more. */
const BUTTONS = 30;

/** Where the system's own strips let things stand, in the stage's units. */
export function useEdges(scale: number) {
  const { top, bottom } = useSafeAreaInsets();
  const takesPresses = bottom > BUTTONS;
  return {
    captionTop: Math.max(52, top / scale + 22),
    skipTop: Math.max(26, top / scale + 4),
    /** How much higher than usual everything at the bottom stands, to be clear of those buttons. */
    rise: takesPresses ? bottom / scale - 12 : 0,
  };
}
