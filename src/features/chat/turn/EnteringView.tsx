import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useEntering } from './useEntering';

type Props = { style: StyleProp<ViewStyle>; children: ReactNode };

/** Slides in when it is news. The history scrolls by in plain views, which cost far less. */
export function EnteringView(props: Props) {
  const entering = useEntering();
  return entering ? <Animated.View entering={entering} {...props} /> : <View {...props} />;
}
