import { StyleSheet, Text } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useFirstPaintDone } from '@/data/stores/firstPaint';
import { fontFamily, useThemeColor } from '@/design';
import { useTabPulse } from '@/ui/tabPulse';
import { type BarSizes, progressOf } from './slots';
import type { TABS } from './tabs';

// The hop shows which tab has a new record. It is small enough to play with reduced motion, too.
const always = { reduceMotion: ReduceMotion.Never };
const HOP = { duration: 140, easing: Easing.out(Easing.quad), ...always };
const LAND = { duration: 520, dampingRatio: 0.42, ...always };

type Props = {
  tab: (typeof TABS)[number];
  slot: number;
  sizes: BarSizes;
  isSelected: boolean;
  /** The left edge of the highlight. The colours follow it on the UI thread, without a render. */
  dropX: SharedValue<number>;
};

/** A tab's icon and label, which fade to the active colour as the highlight approaches. */
export function TabSlotContent({ tab, slot, sizes, isSelected, dropX }: Props) {
  const palette = useThemeColor();
  // The other colour is invisible until the highlight moves, so it isn't part of the first render.
  const hasBothFaces = useFirstPaintDone();
  const pulse = useSharedValue(0);
  useTabPulse(tab.name, () =>
    pulse.set(withSequence(ReduceMotion.Never, withTiming(1, HOP), withSpring(0, LAND))),
  );

  const hopping = useAnimatedStyle(() => ({
    transform: [{ translateY: -5 * pulse.get() }, { scale: 1 + 0.2 * pulse.get() }],
  }));
  const progress = useDerivedValue(() => progressOf(slot, dropX.get(), sizes));
  const inactive = useAnimatedStyle(() => ({ opacity: 1 - progress.get() }));
  const active = useAnimatedStyle(() => ({ opacity: progress.get() }));

  const face = (color: string) => (
    <>
      <tab.Icon size={22} color={color} />
      <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={[styles.label, { color }]}>
        {tab.label}
      </Text>
    </>
  );

  return (
    <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, hopping]}>
      {(hasBothFaces || !isSelected) && (
        <Animated.View style={[styles.face, inactive]}>{face(palette.tabInactive)}</Animated.View>
      )}
      {(hasBothFaces || isSelected) && (
        <Animated.View style={[styles.face, active]}>{face(palette.tabLabelActive)}</Animated.View>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  face: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  label: { fontSize: 11, lineHeight: 14, fontFamily: fontFamily.textSemi },
});
