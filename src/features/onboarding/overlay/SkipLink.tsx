import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import type { Point } from '../heap/physics';
import { out, T } from '../stage';
import { LINK_ROOM, StageLink } from './StageLink';

/** From the stage's upper right corner, in its units: the words with the room around them. */
const WIDTH = 124;
const HEIGHT = 20 + LINK_ROOM;

/** A touch there leaves the heap alone. */
export const isOnSkipLink = ({ x, y }: Point, W: number, top: number) =>
  x > W - WIDTH && y < top + HEIGHT;

type Props = {
  /** The story's time. */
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
