import type { ViewStyle } from 'react-native';
import type { glassGround as phone } from './glassGround';

/** Browsers do blur what is behind the glass. */
export const glassGround: typeof phone = (_paper, blur) =>
  ({ backdropFilter: `blur(${blur / 3}px)` }) as ViewStyle;
