import type { ViewStyle } from 'react-native';

/** Android draws the shadow itself. */
export const elevation = (height: number): ViewStyle => ({ elevation: height });
