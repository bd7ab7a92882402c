/*
 * Draws the line above a bubble's text: a dot and a label, coloured by the tone. The label has to
 * arrive in capitals, as its case isn't changed here.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import type { BubbleTag } from './bubble';
import { LARGEST_FONT_SCALE, TAG_H } from './bubbleSize';

/** «НАПОМИНАНИЕ · ВЕСЬ ДЕНЬ» */
const LONG = 20;

export function Tag({ tag: { label, tone }, isNarrow }: { tag: BubbleTag; isNarrow: boolean }) {
  const { accent, accentText, conflict, secondaryLabel } = useThemeColor();
  // Only the accent tone has two shades, one for the letters and one for the dot. The other tones
  // use the same colour for both.
  const color = { accent: accentText, conflict, quiet: secondaryLabel }[tone];
  return (
    <View style={styles.tag}>
      <View style={[styles.dot, { backgroundColor: tone === 'accent' ? accent : color }]} />
      <Text
        numberOfLines={1}
        // The end, which tells the time, matters most.
        ellipsizeMode="middle"
        maxFontSizeMultiplier={LARGEST_FONT_SCALE}
        style={[styles.label, (isNarrow || label.length > LONG) && styles.close, { color }]}
      >
        {label}
      </Text>
    </View>
  );
}

/**
 * The height is fixed because `SPEECH_MAX_H` counts on it. `close` saves width only: «НАПОМИНАНИЕ
 * · 18:30» has 19 characters and keeps the normal size, «НАПОМИНАНИЕ · ВЕСЬ ДЕНЬ» has 23 and gets
 * `close`.
 */
const styles = StyleSheet.create({
  tag: { height: TAG_H, flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: radius.full },
  label: {
    flexShrink: 1,
    fontFamily: fontFamily.textHeavy,
    fontSize: 11,
    lineHeight: TAG_H,
    letterSpacing: 0.8,
  },
  close: { fontSize: 10, letterSpacing: 0 },
});
