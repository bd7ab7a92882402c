/*
 * Shows a sample phrase being typed letter by letter, then what was understood from it, with dots
 * for picking another sample and a button for trying the current one. The useTypedDemo hook holds
 * the place in the list. DemoDots sends a chosen index back to it, and DemoResult mounts once the
 * phrase is finished. The button hands the whole phrase to onTry, even while the card is still
 * typing it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { ArrowRightIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useAccentOnInk } from '../messages/useAccentOnInk';
import { DemoDots } from './DemoDots';
import { DemoResult } from './DemoResult';
import { useTypedDemo } from './useTypedDemo';

/** Examples of messages, and what Тамиро understands. */
export function DemoCard({ onTry }: { onTry: (phrase: string) => void }) {
  const { ink, labelContrast: color } = useThemeColor();
  const accent = useAccentOnInk();
  // With reduced motion isFinished stays true from one demo to the next, so the index is
  // DemoResult's key: without it the old chips would be updated in place instead of entering anew.
  const { index, demo, typed, isFinished, choose } = useTypedDemo();

  return (
    <View style={[styles.card, { backgroundColor: ink }]}>
      <View style={styles.top}>
        <ThemedText variant="eyebrow" style={[styles.eyebrow, { color }]}>
          ПИШИ КАК ЕСТЬ
        </ThemedText>
        <DemoDots current={index} onChoose={choose} />
      </View>
      <View accessible role="group" accessibilityLabel={demo.phrase} style={styles.phraseBox}>
        <ThemedText aria-hidden style={[styles.phrase, { color }]}>
          «{typed}
          {isFinished ? '»' : <Text style={[styles.caret, { color: accent }]}>|</Text>}
        </ThemedText>
      </View>
      <View style={styles.result}>
        {isFinished && <DemoResult key={index} demo={demo} ink={color} />}
      </View>
      <PressScale
        to={0.96}
        haptic
        accessibilityRole="button"
        accessibilityLabel={`Попробовать: ${demo.phrase}`}
        onPress={() => onTry(demo.phrase)}
        style={[styles.try, { backgroundColor: `${color}1A` }]}
      >
        <ThemedText style={[styles.tryText, { color }]}>Попробовать эту фразу</ThemedText>
        <ArrowRightIcon size={16} color={color} />
      </PressScale>
    </View>
  );
}

/**
 * The minimum heights keep the card from jumping while the result is absent. Two lines of the
 * phrase take 2 × 25 = 50 of its 54, and two rows of chips take 28 + 6 + 28 = 62. Longer content
 * or larger text still makes the card grow.
 */
const styles = StyleSheet.create({
  card: {
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.xl,
    borderCurve: 'continuous',
  },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  eyebrow: { opacity: 0.6 },
  phraseBox: { minHeight: 54 },
  phrase: { fontSize: 18, lineHeight: 25, fontFamily: fontFamily.textSemi, letterSpacing: -0.3 },
  caret: { fontFamily: fontFamily.textBold },
  result: { minHeight: 62 },
  try: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderRadius: radius.full,
  },
  tryText: { fontFamily: fontFamily.textBold },
});
