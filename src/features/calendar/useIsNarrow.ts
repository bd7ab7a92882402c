import { useWindowDimensions } from 'react-native';

/** A small phone, or a usual one with its display set larger. */
export const useIsNarrow = () => useWindowDimensions().width < 360;
