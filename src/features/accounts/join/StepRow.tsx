/*
 * Draws one suggested step as a card: a badge with its number or a check mark, the texts, and a
 * button. StepRow keeps the number and the layout for itself and hands the rest to StepButton,
 * which also carries the accessible name and hint. Nothing is stored here, so the caller's isDone
 * and isBusy fully decide the look.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typeset } from '@/ui/typeset';
import { StageCard } from '../kit/StageCard';

export type StepRowProps = {
  number: number;
  title: string;
  /**
   * Shown under the title and also read out as the button's hint, so it has to make sense in both
   * places.
   */
  sub: string;
  action: string;
  doneLabel: string;
  isDone: boolean;
  isBusy?: boolean;
  onPress: () => void;
};

/**
 * The rest props are the action, doneLabel, isBusy and onPress. The title, sub and isDone are
 * needed here as well, so they are passed on to the button by name.
 */
export function StepRow({ number, title, sub, isDone, ...button }: StepRowProps) {
  const palette = useThemeColor();
  return (
    <StageCard style={styles.row}>
      <View
        aria-hidden
        style={[styles.badge, { backgroundColor: isDone ? palette.success : palette.accentSoft }]}
      >
        {isDone ? (
          <CheckIcon size={16} color={palette.labelContrast} />
        ) : (
          <Text maxFontSizeMultiplier={1.2} style={[styles.number, { color: palette.label }]}>
            {number}
          </Text>
        )}
      </View>
      {/* Screen readers say these texts with the button. */}
      <View aria-hidden style={styles.texts}>
        <ThemedText variant="heading">{title}</ThemedText>
        <ThemedText variant="subhead">{typeset(sub)}</ThemedText>
      </View>
      <StepButton title={title} sub={sub} isDone={isDone} {...button} />
    </StageCard>
  );
}

type ButtonProps = Omit<StepRowProps, 'number'>;

function StepButton({
  title,
  sub,
  action,
  doneLabel,
  isDone,
  isBusy = false,
  onPress,
}: ButtonProps) {
  const { track, ink, successStrong, labelContrast } = useThemeColor();
  // The label is also part of the accessible name: «Уведомления: Включить» becomes «Уведомления:
  // Включены» once the step is done.
  const label = isDone ? doneLabel : action;
  // A finished step keeps its button as a status label that can't be pressed. A busy one can't be
  // pressed either, which prevents a second request, but it is also dimmed.
  const isIdle = isDone || isBusy;
  return (
    <PressScale
      to={0.94}
      haptic
      hitSlop={2}
      accessibilityRole="button"
      accessibilityLabel={`${title}: ${label}`}
      accessibilityHint={sub}
      aria-disabled={isIdle}
      aria-busy={isBusy}
      disabled={isIdle}
      onPress={onPress}
      style={[styles.button, { backgroundColor: isDone ? track : ink }, isBusy && styles.busy]}
    >
      <Text
        maxFontSizeMultiplier={1.2}
        style={[styles.buttonLabel, { color: isDone ? successStrong : labelContrast }]}
      >
        {label}
      </Text>
    </PressScale>
  );
}

/**
 * The button is 40 high, and its hitSlop of 2 on each side brings the touch area to 44.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
  },
  badge: {
    width: 30,
    height: 30,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  number: { fontSize: 14, lineHeight: 18, fontFamily: fontFamily.textHeavy },
  texts: { flex: 1, gap: 2 },
  button: {
    height: 40,
    paddingHorizontal: 16,
    borderRadius: radius.full,
    justifyContent: 'center',
  },
  busy: { opacity: 0.5 },
  buttonLabel: { fontSize: 14, lineHeight: 18, fontFamily: fontFamily.textBold },
});
