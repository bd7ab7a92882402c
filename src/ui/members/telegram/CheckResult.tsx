/*
 * Shows the outcome of a Telegram link check as a card, or nothing while there is no outcome.
 * `CheckResult` picks the words for each outcome and leaves layout, motion and accessibility to
 * `ResultCard`. Success brings its own content, a badge and a heading, while the two other
 * outcomes pass only a label and advice on what to do next.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { BOT_USERNAME } from '@/contracts/constants';
import { calmDrop, radius, spacing, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';

export function CheckResult({ result }: { result: 'ok' | 'pending' | 'error' | null }) {
  const { success, labelContrast } = useThemeColor();
  switch (result) {
    case 'ok':
      return (
        <ResultCard label="Telegram подключён" zooms>
          <View style={[styles.badge, { backgroundColor: success }]}>
            <CheckIcon size={18} color={labelContrast} />
          </View>
          <ThemedText variant="heading">Готово — Telegram подключён</ThemedText>
        </ResultCard>
      );
    // The check itself worked and found no link yet, so the advice repeats the step in the bot;
    // `error` means that the check failed and nothing is known about the link.
    case 'pending':
      return (
        <ResultCard
          label="Привязки пока нет"
          advice={`Пока не вижу привязки. Открой @${BOT_USERNAME}, нажми «Подключить» — и проверь ещё раз.`}
        />
      );
    case 'error':
      return (
        <ResultCard
          label="Проверка не удалась"
          advice="Не получилось проверить — проверь интернет и нажми ещё раз"
        />
      );
    // Covers null, which the check also returns to when somebody presses it again, so the old card
    // goes away while the new answer is awaited.
    default:
      return null;
  }
}

type CardProps = { label: string; advice?: string; zooms?: boolean; children?: ReactNode };

/**
 * With `advice`, the card shows that text and ignores `children`. The card is a single accessible
 * element: the label names the outcome and the advice becomes its hint.
 */
function ResultCard({ label, advice, zooms = false, children }: CardProps) {
  const { chipOnGlass } = useThemeColor();
  const still = useMotionReduced();
  // Only success zooms in; the others drop in calmly. With reduced motion neither animation is
  // used.
  const entering = zooms ? ZoomIn.duration(260) : calmDrop().duration(250);
  return (
    <Animated.View
      {...useSpoken(advice ?? label, true)}
      entering={still ? undefined : entering}
      accessible
      accessibilityLabel={label}
      accessibilityHint={advice}
      style={[styles.card, { backgroundColor: chipOnGlass }]}
    >
      {advice ? <ThemedText style={styles.text}>{advice}</ThemedText> : children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: spacing.md,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  badge: {
    width: 32,
    height: 32,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { flex: 1 },
});
