/*
 * Draws the dock and the tab bar at the bottom of the screen and fades them out while the composer
 * or the voice recorder opens. The window's width gives `sizes` and the route gives `selected`.
 * Both go into `useHighlight`, whose `dropX` drives the colours of the tabs and whose `drag` is
 * attached to the whole row, while presses go through `choose`. `voice` and `composer` are shared
 * values, so the fade needs no render, whereas `active` turns off touches through one.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentType } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { radius, spacing, useThemeColor } from '@/design';
import { BAR_HEIGHT, barBottomInset, DOCK_GAP, TAB_PILL_PADDING, tabBarTop } from '@/ui/barMetrics';
import { pressBySpace } from '@/ui/pressBySpace';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { Press } from '@/ui/primitives/Press';
import { OnceRead, SCREEN_READING_MS } from '@/ui/sheet/OnceRead';
import { barSizes, clamp, DROP_HEIGHT } from './slots';
import { TabSlotContent } from './TabSlotContent';
import { TABS } from './tabs';
import { useFollowsEntry } from './useFollowsEntry';
import { useHighlight } from './useHighlight';
import { useTabChoice } from './useTabChoice';

type Props = {
  /** The current tab's route, or an empty string. */
  activeName: string;
  /** The row above the tab bar. */
  Dock: ComponentType<{ width: number }>;
  /** The composer and voice recorder, from 0 (closed) to 1 (open). The bar fades out for them. */
  capture: { active: boolean; voice: SharedValue<number>; composer: SharedValue<number> };
};

/** The floating tab bar. */
export function GlassBar({ activeName, Dock, capture: { active, voice, composer } }: Props) {
  const palette = useThemeColor();
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  // Dock, slots and highlight take their widths from this one object, which keeps them aligned. In
  // a window 392 wide the bar is 360, a slot 87 and the highlight 83.
  const sizes = barSizes(width);
  // The slash keeps a longer name with the same beginning from matching. `lists/index` selects
  // slot 2, and an empty string gives -1, with which no tab is marked as selected.
  const selected = TABS.findIndex(
    ({ name }) => activeName === name || activeName.startsWith(`${name}/`),
  );
  const { dropX, drag, highlightStyle } = useHighlight(selected, sizes);
  const choose = useTabChoice(selected);
  // «Начать пользоваться» was in the same place: its second tap would open another tab.
  const followsEntry = useFollowsEntry();

  // The factors are multiplied, so either one alone can hide the bar: with `voice` at 0.225 and
  // `composer` at 0.2 both are 0.5, and the opacity is 0.25. Each needs its own clamp, because
  // beyond 0.45 and 0.4 they would turn negative, and two negative factors would make the bar
  // visible again.
  const makingRoom = useAnimatedStyle(() => ({
    opacity: clamp(1 - voice.get() / 0.45, 0, 1) * clamp(1 - composer.get() / 0.4, 0, 1),
    transform: [{ translateY: 28 * clamp(voice.get(), 0, 1) }],
  }));

  // `box-none` lets touches beside the bar reach the screen behind it. The highlight comes before
  // the tabs in the row, so it is painted beneath them.
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      {/* Fades out the list, of which only slices would show between the dock and the tabs. */}
      <LinearGradient
        pointerEvents="none"
        colors={[`${palette.background}00`, palette.background]}
        locations={[0, 0.45]}
        style={[styles.fade, { height: tabBarTop(bottom) + 16 }]}
      />
      <Animated.View
        pointerEvents={active ? 'none' : 'box-none'}
        style={[styles.column, { bottom: barBottomInset(bottom) }, makingRoom]}
      >
        <Dock width={sizes.pillW} />
        <View style={{ width: sizes.pillW, height: BAR_HEIGHT }}>
          <GlassSurface fill={palette.barFill} stroke={palette.barStroke} radius={radius.full} />
          <OnceRead ms={followsEntry ? SCREEN_READING_MS : 0}>
            <GestureDetector gesture={drag}>
              <View accessibilityRole="tablist" style={styles.slots}>
                <Animated.View
                  pointerEvents="none"
                  style={[
                    styles.highlight,
                    { width: sizes.dropW, backgroundColor: palette.tabActiveFill },
                    highlightStyle,
                  ]}
                />
                {TABS.map((tab, slot) => (
                  <Press
                    key={tab.name}
                    accessibilityRole="tab"
                    aria-selected={slot === selected}
                    accessibilityLabel={tab.label}
                    onPress={() => choose(slot)}
                    {...pressBySpace(() => choose(slot))}
                    style={[styles.slot, { width: sizes.slotW }]}
                  >
                    <TabSlotContent
                      tab={tab}
                      slot={slot}
                      sizes={sizes}
                      isSelected={slot === selected}
                      dropX={dropX}
                    />
                  </Press>
                ))}
              </View>
            </GestureDetector>
          </OnceRead>
        </View>
      </Animated.View>
    </View>
  );
}

/**
 * The highlight is absolute so that it takes no room in the row, where the slots fill the whole
 * width between the paddings.
 */
const styles = StyleSheet.create({
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  column: {
    position: 'absolute',
    left: spacing.md,
    right: spacing.md,
    alignItems: 'center',
    gap: DOCK_GAP,
  },
  slots: { flexDirection: 'row', paddingHorizontal: TAB_PILL_PADDING },
  slot: { height: BAR_HEIGHT, borderRadius: BAR_HEIGHT / 2 },
  highlight: {
    position: 'absolute',
    left: 0,
    top: TAB_PILL_PADDING,
    height: DROP_HEIGHT,
    borderRadius: DROP_HEIGHT / 2,
  },
});
