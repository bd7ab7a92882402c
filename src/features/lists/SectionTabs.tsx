/*
 * Draws a row of section tabs with a thumb that slides behind the current one. The row's width is
 * measured on layout, and the thumb's size, its offset and the choice of a smaller font all follow
 * from it. Until then the current tab paints its own background, so the choice is already visible.
 * Only the width is kept here; the chosen section comes from the parent and changes through
 * `onChange`.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { calmTiming, fontFamily, radius, useMotionReduced, useThemeColor } from '@/design';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import type { ListsSection } from './ListsSection';
import { LISTS_SECTIONS } from './sections';

const MARGIN = 4;
const HEIGHT = 40;
/** The width of «Покупки · 39» in normal text, with some room around it. */
const ROOMY = 104;

type Props = { value: ListsSection; onChange: (section: ListsSection) => void };

export function SectionTabs({ value, onChange }: Props) {
  const { overSky, ink } = useThemeColor();
  const [width, setWidth] = useState(0);
  // The padding comes off both sides before the division: a width of 308 with three tabs gives
  // (308 − 8) / 3 = 100, which is below `ROOMY` and takes the small font. Before layout the result
  // is negative, so no thumb is drawn.
  const tabWidth = (width - 2 * MARGIN) / LISTS_SECTIONS.length;
  const isMeasured = tabWidth > 0;

  return (
    <View
      accessibilityRole="tablist"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.tabs, { backgroundColor: overSky }]}
    >
      {isMeasured && <Thumb index={LISTS_SECTIONS.indexOf(value)} width={tabWidth} />}
      {LISTS_SECTIONS.map((section) => {
        // Compared by identity, like `indexOf` above: `value` must be one of the objects in
        // `LISTS_SECTIONS`, as a copy would select no tab and give the thumb index −1.
        const isCurrent = section === value;
        const choose = () => {
          // Pressing the current tab gives no haptic, but it still reaches `onChange`.
          if (!isCurrent) haptics.tap();
          onChange(section);
        };
        return (
          <Press
            key={section.key}
            accessibilityRole="tab"
            aria-selected={isCurrent}
            hitSlop={{ top: MARGIN, bottom: MARGIN }}
            onPress={choose}
            {...pressBySpace(choose)}
            style={[styles.tab, isCurrent && !isMeasured && { backgroundColor: ink }]}
          >
            <SegmentLabel
              section={section}
              isCurrent={isCurrent}
              isNarrow={isMeasured && tabWidth < ROOMY}
            />
          </Press>
        );
      })}
    </View>
  );
}

function Thumb({ index, width }: { index: number; width: number }) {
  const { ink } = useThemeColor();
  const still = useMotionReduced();
  // The thumb's style already starts at `MARGIN`, so only whole tabs are added: index 2 with a
  // width of 100 moves it by 200.
  const offset = index * width;
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: still ? offset : withTiming(offset, calmTiming) }],
  }));
  return <Animated.View style={[styles.thumb, { width, backgroundColor: ink }, place]} />;
}

/**
 * Stands in for a missing `useCount`, so that a label calls the same number of hooks either way.
 */
const useNoCount = () => null;

type LabelProps = { section: ListsSection; isCurrent: boolean; isNarrow: boolean };

function SegmentLabel({ section, isCurrent, isNarrow }: LabelProps) {
  // The compiler rejects a hook from a prop, but this is always the same: a tab keeps its section.
  'use no memo';
  const palette = useThemeColor();
  const { label, useCount = useNoCount } = section;
  // Both null and 0 leave the bare label, because the text below tests for a truthy count.
  const count = useCount();
  return (
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={1.15}
      style={[
        styles.label,
        isNarrow && styles.small,
        { color: isCurrent ? palette.labelContrast : palette.label },
      ]}
    >
      {count ? `${label} · ${count}` : label}
    </Text>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', padding: MARGIN, borderRadius: radius.full },
  tab: {
    flex: 1,
    height: HEIGHT,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  thumb: {
    position: 'absolute',
    top: MARGIN,
    left: MARGIN,
    height: HEIGHT,
    borderRadius: radius.full,
  },
  label: { fontFamily: fontFamily.textBold, fontSize: 14, lineHeight: 18 },
  small: { fontSize: 12 },
});
