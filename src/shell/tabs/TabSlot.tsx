/*
 * Renders one pressable tab, whose icon and label hop on a pulse and change colour with the
 * highlight. The same face is drawn twice, in the inactive and in the active colour, one on top of
 * the other. Both opacities come from `shareOf` with the same arguments and add up to 1, so a
 * moving highlight fades one face into the other.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { fontFamily, useThemeColor } from '@/design';
import { BAR_HEIGHT } from '@/ui/barMetrics';
import { useTabPulse } from '@/ui/tabPulse';
import { shareOf } from './slots';
import { openTab, type TABS } from './tabs';

// The hop says where a new record went. It is small enough to play for everyone.
const always = { reduceMotion: ReduceMotion.Never };
const HOP = { duration: 140, easing: Easing.out(Easing.quad), ...always };
/**
 * A damping ratio below 1 makes the spring overshoot: the pulse dips under 0, so the tab sinks
 * slightly below its place before it rests.
 */
const LAND = { duration: 520, dampingRatio: 0.42, ...always };

type Props = {
  tab: (typeof TABS)[number];
  index: number;
  width: number;
  /**
   * Only for accessibility: the visible colour depends on `highlight`.
   */
  isSelected: boolean;
  /** The left edge of the highlight. Colours follow it without drawing the slot anew. */
  highlight: SharedValue<number>;
};

export function TabSlot({ tab, index, width, isSelected, highlight }: Props) {
  const palette = useThemeColor();
  const pulse = useSharedValue(0);
  useTabPulse(tab.name, () => pulse.set(withSequence(withTiming(1, HOP), withSpring(0, LAND))));

  // At a pulse of 1 the tab is 5 higher and 1.2 times as large. The shift precedes the scale, so
  // it isn't enlarged with it.
  const hopping = useAnimatedStyle(() => ({
    transform: [{ translateY: -5 * pulse.get() }, { scale: 1 + 0.2 * pulse.get() }],
  }));
  const inactive = useAnimatedStyle(() => ({
    opacity: 1 - shareOf(index, highlight.get(), width),
  }));
  const active = useAnimatedStyle(() => ({ opacity: shareOf(index, highlight.get(), width) }));

  const face = (color: string) => (
    <>
      <tab.Icon size={22} color={color} />
      <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={[styles.label, { color }]}>
        {tab.label}
      </Text>
    </>
  );

  return (
    <Pressable
      accessibilityRole="tab"
      aria-selected={isSelected}
      accessibilityLabel={tab.label}
      onPress={() => openTab(index)}
      style={{ width, height: BAR_HEIGHT }}
    >
      <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, hopping]}>
        <Animated.View style={[styles.face, inactive]}>{face(palette.tabInactive)}</Animated.View>
        <Animated.View style={[styles.face, active]}>{face(palette.tabLabelActive)}</Animated.View>
      </Animated.View>
    </Pressable>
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
