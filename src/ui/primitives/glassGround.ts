import type { ViewStyle } from 'react-native';

/**
 * Phones don't blur what is behind the glass. An almost opaque layer keeps the page's text from
 * showing between the words on the glass.
 */
export const glassGround = (paper: string, _blur: number): ViewStyle => ({
  backgroundColor: `${paper}F0`,
});
