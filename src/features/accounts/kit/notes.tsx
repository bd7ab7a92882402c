/*
 * Holds the small texts of the entry forms: an error, a hint about Telegram and emphasised words.
 * An error also scrolls its form to the end through `FormEndContext`. Without a provider that call
 * does nothing.
 */
import { type ReactNode, use, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn, ReduceMotion } from 'react-native-reanimated';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PaperPlaneIcon } from '@/design/icons';
import { useEntryStage } from '../stage';
import { Appear } from './Appear';
import { FormEndContext } from './FormEndContext';

/** What went wrong and what to do about it. Screen readers say it as soon as it shows. */
export function ErrorNote({ children }: { children: ReactNode }) {
  const { danger, label, surface } = useThemeColor();
  const isOnStage = useEntryStage();
  // On a small phone it may appear below the fold, and the button would seem to do nothing.
  const showFormEnd = use(FormEndContext);
  // Runs once the note is mounted, and again only if the function changes. A provider should
  // therefore keep the same function between renders, or the form would jump to its end each time.
  useEffect(() => showFormEnd(), [showFormEnd]);

  // The short fade plays even when the system asks for reduced motion.
  return (
    <Animated.View
      entering={FadeIn.duration(180).reduceMotion(ReduceMotion.Never)}
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      style={[styles.error, isOnStage ? styles.bare : [styles.card, { backgroundColor: surface }]]}
    >
      <View style={[styles.dot, { backgroundColor: danger }]} />
      <Text style={[styles.errorText, { color: label }]}>{children}</Text>
    </Animated.View>
  );
}

/**
 * A missing `step` counts as 0 in the local `Appear`. A step of 2 passes 2 × 60 = 120 to its
 * entrance.
 */
export function TelegramHint({ children, step }: { children: ReactNode; step?: number }) {
  const { telegram, onMember, secondaryLabel } = useThemeColor();
  return (
    <Appear step={step} style={styles.telegram}>
      <View style={[styles.badge, { backgroundColor: telegram }]}>
        <PaperPlaneIcon size={13} color={onMember} />
      </View>
      <Text style={[styles.telegramText, { color: secondaryLabel }]}>{children}</Text>
    </Appear>
  );
}

/** An address or a command that must stand out inside a sentence. */
export function Strong({ children }: { children: ReactNode }) {
  const { label } = useThemeColor();
  // Sets only the font and the colour, so the size comes from the sentence around it.
  return <Text style={[styles.strong, { color: label }]}>{children}</Text>;
}

/**
 * The dot's middle is at 6 + 8 / 2 = 10, close to the middle of the first text line, which is 18
 * high. Change `marginTop` along with `lineHeight`.
 */
const styles = StyleSheet.create({
  error: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  bare: { paddingVertical: 4 },
  card: {
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  dot: { width: 8, height: 8, borderRadius: radius.full, marginTop: 6 },
  errorText: { flex: 1, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textMedium },
  telegram: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 4 },
  badge: {
    width: 26,
    height: 26,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  telegramText: { flex: 1, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.text },
  strong: { fontFamily: fontFamily.textHeavy },
});
