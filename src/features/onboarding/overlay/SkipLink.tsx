import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import type { Point } from '../heap/physics';
import { out, T } from '../stage';
import { LINK_ROOM, StageLink } from './StageLink';

/** The link with the room around it, in stage units from the stage's upper right corner. */
const WIDTH = 124;
const HEIGHT = 20 + LINK_ROOM;

/** Touches on the link don't affect the heap. */
export const isOnSkipLink = ({ x, y }: Point, W: number, top: number) =>
  x > W - WIDTH && y < top + HEIGHT;

type Props = {
  /** Story time in seconds. */
  u: SharedValue<number>;
  top: number;
  onPress: () => void;
};

export function SkipLink({ u, top, onPress }: Props) {
  const style = useAnimatedStyle(() => ({ opacity: 1 - out(u.get(), T.yearEnd, T.yearEnd + 0.3) }));
  return (
    <Animated.View style={[styles.link, { top: top - LINK_ROOM }, style]}>
      <StageLink title="Пропустить" onPress={onPress} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ link: { position: 'absolute', right: 20 - LINK_ROOM } });
