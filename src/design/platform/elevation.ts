import type { ViewStyle } from 'react-native';

/** Android draws the shadow of a raised view by itself. */
export const elevation = (height: number): ViewStyle => ({ elevation: height });
