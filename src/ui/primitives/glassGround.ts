import type { ViewStyle } from 'react-native';

/**
 * Phones draw glass without its blur. Paper under it keeps the words of the page from showing
 * between those on the glass.
 */
export const glassGround = (paper: string, _blur: number): ViewStyle => ({
  backgroundColor: `${paper}F0`,
});
