import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { radius } from '@/design';
import { share, UNSEEN, WHITE } from '../stage';
import { type DayStory, FLY, MOUTH, ROW_STEP, ROW_TOP } from './useDayStory';

const ROW_H = 84;
const OVERSHOOT = 1.4;

/** Overshoots its end a little and comes back. */
function backOut(x: number) {
  'worklet';
  return 1 + (OVERSHOOT + 1) * (x - 1) ** 3 + OVERSHOOT * (x - 1) ** 2;
}

type Props = {
  /** Number of the story that the row tells. */
  number: number;
  story: DayStory;
  feet: SharedValue<number>;
  children: ReactNode;
};

/** A row flies out of Тамиро's mouth and settles under the rows taken before it. */
export function DayRow({ number, story, feet, children }: Props) {
  const style = useAnimatedStyle(() => {
    const slot = story.order.get()[number] ?? -1;
    const risen = slot < 0 ? 0 : share(story.taken.get() - slot, FLY, 1);
    if (risen === 0) return UNSEEN;
    const b = backOut(risen);
    const from = feet.get() - MOUTH - ROW_TOP - ROW_H / 2;
    return {
      opacity: Math.min(1, 5 * risen),
      transform: [{ translateY: from + (slot * ROW_STEP - from) * b }, { scale: 0.3 + 0.7 * b }],
    };
  });
  return <Animated.View style={[styles.row, style]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 16,
    right: 16,
    top: ROW_TOP,
    height: ROW_H,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderRadius: radius.group,
    backgroundColor: WHITE,
  },
});
