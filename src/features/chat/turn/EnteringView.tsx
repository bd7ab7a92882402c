import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useEntering } from './useEntering';

type Props = { style: StyleProp<ViewStyle>; children: ReactNode };

/** Slides in if the row is new. The history uses plain views, which are much cheaper to scroll. */
export function EnteringView(props: Props) {
  const entering = useEntering();
  return entering ? <Animated.View entering={entering} {...props} /> : <View {...props} />;
}
