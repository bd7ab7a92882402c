/*
 * Draws the row of answers under a bubble's text: the main one as a filled pill, and an optional
 * second one as an outlined pill or a small cross. A press passes that answer's target up through
 * `onAnswer`, and nothing is sent from here. While the caller waits, `isBusy` comes back down,
 * disables both answers and dims the row.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, text, useThemeColor } from '@/design';
import { CloseIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import type { Bubble, BubbleSecondary, BubbleTarget } from './bubble';
import { ANSWER_H, LARGEST_FONT_SCALE } from './bubbleSize';
import { SPEECH } from './limits';

/**
 * Asks for 6 more points of touch area on each side, 34 + 2 × 6 = 46 in height, without taking
 * room in the layout.
 */
const REACH = 6;

type Props = {
  bubble: Bubble;
  /**
   * `BubbleBody` sets it for widths under 180 points. It tightens the gap and shrinks the labels.
   */
  isNarrow: boolean;
  /** Whether one of the answers is being sent. */
  isBusy: boolean;
  /**
   * Gets the target of the pressed answer. Its result isn't used here: progress is told by
   * `isBusy` alone.
   */
  onAnswer: (target: BubbleTarget) => void;
};

export function Answers({ bubble, isNarrow, isBusy, onAnswer }: Props) {
  const { cta, target, secondary } = bubble;
  const { ink, labelContrast } = useThemeColor();
  // Built once, placed by its form: with a label it stands left of the main answer, as a cross to
  // the right. Without a second answer, both places stay empty.
  const other = secondary && (
    <OtherAnswer
      answer={secondary}
      isNarrow={isNarrow}
      disabled={isBusy}
      onPress={() => onAnswer(secondary.target)}
    />
  );

  return (
    <View style={[styles.row, isNarrow && styles.closeRow, isBusy && styles.busy]}>
      {!secondary?.compact && other}
      <PressScale
        accessibilityRole="button"
        accessibilityLabel={cta}
        hitSlop={REACH}
        disabled={isBusy}
        onPress={() => onAnswer(target)}
        style={[styles.pill, { backgroundColor: ink }]}
      >
        <Label text={cta} isNarrow={isNarrow} color={labelContrast} />
      </PressScale>
      {secondary?.compact && other}
    </View>
  );
}

type OtherProps = {
  answer: BubbleSecondary;
  isNarrow: boolean;
  disabled: boolean;
  onPress: () => void;
};

/**
 * `press` carries `disabled` and `onPress` on to the button unchanged.
 */
function OtherAnswer({ answer, isNarrow, ...press }: OtherProps) {
  const { chevron, secondaryLabel } = useThemeColor();
  // The cross shows no text, so the label still has to reach screen readers. A separate
  // `a11yLabel` wins, as when «Позже» is read with its delay.
  const { label, compact, a11yLabel = label } = answer;
  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel={a11yLabel}
      hitSlop={REACH}
      {...press}
      style={[styles.pill, styles.other, { borderColor: chevron }, compact && styles.circle]}
    >
      {compact ? (
        <CloseIcon size={14} color={secondaryLabel} />
      ) : (
        <Label text={label} isNarrow={isNarrow} color={secondaryLabel} />
      )}
    </PressScale>
  );
}

/**
 * When narrow, the label ignores the phone's font scale and is set at 12 points, or at 11 if it
 * has more than 12 characters: «Стать ребёнком» has 14.
 */
type LabelProps = { text: string; isNarrow: boolean; color: string };

/** If room is short, the margins shrink first, and only then the text is cut. */
const Label = ({ text: label, isNarrow, color }: LabelProps) => (
  <>
    <View style={styles.side} />
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={isNarrow ? 1 : LARGEST_FONT_SCALE}
      style={[
        text.subhead,
        styles.label,
        isNarrow && styles.smallLabel,
        isNarrow && label.length > SPEECH.ctaMaxChars && styles.smallestLabel,
        { color },
      ]}
    >
      {label}
    </Text>
    <View style={styles.side} />
  </>
);

/**
 * Order matters where these are combined: `circle` comes after `pill` to switch its shrinking off,
 * or a long main answer could squeeze the cross out of its 34 by 34 shape.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  closeRow: { gap: 6 },
  busy: { opacity: 0.5 },
  pill: {
    height: ANSWER_H,
    paddingHorizontal: 2,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
  other: { borderWidth: 1 },
  circle: { width: ANSWER_H, flexShrink: 0 },
  /** Compared to this factor, the label practically doesn't shrink. */
  side: { width: 11, flexShrink: 1e6 },
  label: { flexShrink: 1, fontFamily: fontFamily.textBold },
  smallLabel: { fontSize: 12 },
  /** «Стать ребёнком» */
  smallestLabel: { fontSize: 11 },
});
