import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** A navigation bar higher than this has three buttons. The gesture handle needs less. */
const BUTTONS = 30;

/** Distances that keep clear of the system bars, in stage units. */
export function useEdges(scale: number) {
  const { top, bottom } = useSafeAreaInsets();
  const takesPresses = bottom > BUTTONS;
  return {
    captionTop: Math.max(52, top / scale + 22),
    skipTop: Math.max(26, top / scale + 4),
    /** How far everything at the bottom is moved up to clear the navigation buttons. */
    rise: takesPresses ? bottom / scale - 12 : 0,
  };
}
