/*
 * Shows the steps of a message in progress as a chain in one bubble beside the head. `ThinkingRow`
 * draws a `Step` for each item of its prop, with a connector between them, and `Step` picks its
 * look by state. Nothing here advances the steps: that takes a new `thinking` prop. Both
 * components drop their entrance when motion is reduced.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { calmPop, fontFamily, radius, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { TypingDots } from '@/ui/TypingDots';
import type { ThinkingState, ThinkingStep } from '../model/thinking';
import { TurnHead, turnStyles } from './AssistantTurn';

/**
 * Sets the bubble's minimum height and, halved, its radius of 20. If the steps wrap, the bubble
 * grows and the radius stays.
 */
const BUBBLE_HEIGHT = 40;

/** Тамиро's progress with a message: «✓ Слушаю — Разбираю — Готово». */
export function ThinkingRow({ thinking }: { thinking: ThinkingState }) {
  const { surface, separator, chevron } = useThemeColor();
  const still = useMotionReduced();

  return (
    <Animated.View
      entering={still ? undefined : FadeIn.duration(220)}
      exiting={still ? undefined : FadeOut.duration(160)}
      accessible
      accessibilityLabel={thinking.label}
      style={[turnStyles.row, turnStyles.start]}
    >
      <TurnHead float />
      <View style={[styles.bubble, { backgroundColor: surface }]}>
        {thinking.steps.map((step, index) => (
          <View key={step.label} aria-hidden={step.state !== 'active'} style={styles.link}>
            {index > 0 && (
              <View
                style={[
                  styles.connector,
                  { backgroundColor: step.state === 'todo' ? separator : chevron },
                ]}
              />
            )}
            <Step {...step} />
          </View>
        ))}
      </View>
    </Animated.View>
  );
}

function Step({ label, state }: ThinkingStep) {
  const palette = useThemeColor();
  const still = useMotionReduced();

  // The active step has another root component than a resting one, so it mounts anew when its
  // state changes, and the pop plays then.
  if (state === 'active') {
    return (
      <Animated.View
        entering={still ? undefined : calmPop()}
        style={[styles.active, { backgroundColor: palette.accentSoft }]}
      >
        <TypingDots color={palette.ink} size={4} />
        <Text style={[styles.label, styles.activeLabel, { color: palette.label }]}>{label}</Text>
      </Animated.View>
    );
  }
  const isDone = state === 'done';
  return (
    <View style={styles.resting}>
      {isDone && <CheckIcon size={14} color={palette.success} />}
      <Text
        style={[styles.label, { color: isDone ? palette.secondaryLabel : palette.tertiaryLabel }]}
      >
        {label}
      </Text>
    </View>
  );
}

/**
 * Without `as const` the values would widen to `string`, which the style types reject.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;

const styles = StyleSheet.create({
  bubble: {
    ...row,
    flexWrap: 'wrap',
    flexShrink: 1,
    rowGap: 6,
    minHeight: BUBBLE_HEIGHT,
    padding: 6,
    // Exactly half the height: if radii exceed a side, all four shrink, also the small one.
    borderRadius: BUBBLE_HEIGHT / 2,
    borderTopLeftRadius: 8,
  },
  link: row,
  connector: { width: 12, height: 1.5, marginHorizontal: 4, borderRadius: 1 },
  active: { ...row, gap: 6, minHeight: 28, paddingHorizontal: 10, borderRadius: radius.full },
  resting: { ...row, gap: 4, minHeight: 28, paddingHorizontal: 4 },
  label: { fontSize: 13, lineHeight: 17, fontFamily: fontFamily.textSemi },
  activeLabel: { fontFamily: fontFamily.textBold },
});
