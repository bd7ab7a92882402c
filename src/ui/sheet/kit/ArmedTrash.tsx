/*
 * Draws a round trash button that turns into a question at the first press and deletes at the
 * second. `useArmed` holds that state and ends it after a while; the component derives the label,
 * the fill, the width and the spoken text from it, so they change together.
 */
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut, ReduceMotion } from 'react-native-reanimated';
import { motion, radius, spacing, useThemeColor } from '@/design';
import { TrashIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { useArmed } from '../useArmed';
import { kitText } from './kitText';
import { useKitLayout } from './useKitLayout';

/**
 * Both fades play even with reduced motion. They don't depend on props, so they are built once.
 */
const questionIn = FadeIn.duration(motion.duration.microMs).reduceMotion(ReduceMotion.Never);
const questionOut = FadeOut.duration(100).reduceMotion(ReduceMotion.Never);

type Props = {
  /** What is deleted, in the accusative: «задачу», «приз». */
  label: string;
  /** Returns true once it is deleted. */
  onConfirm: () => unknown;
  /** A repeating task: its next days are deleted, too. */
  endsRepeat?: boolean;
  disabled?: boolean;
  /**
   * The fill at rest; an armed button is always in the danger colour.
   */
  tone?: 'background' | 'surface' | 'track';
};

/** A delete button that needs a second press. */
export function ArmedTrash({
  label,
  onConfirm,
  endsRepeat = false,
  disabled = false,
  tone = 'background',
}: Props) {
  const palette = useThemeColor();
  const layout = useKitLayout();
  // `await` takes a plain value as well as a promise. Only a strict `true` is announced: a handler
  // that returns nothing, or false after a failure, stays silent.
  const { isArmed, press } = useArmed(async () => {
    // Sighted users see it disappear, together with its form.
    if ((await onConfirm()) === true) sayOnArrival('Удалено', true);
  });
  const warning = endsRepeat ? 'Следующих дней тоже не будет. ' : '';
  // Null while there is nothing to ask. A repeating «приз» gives «Следующих дней тоже не будет.
  // Нажми ещё раз, чтобы удалить приз»; the space that joins the sentences is part of `warning`.
  const heard = useSpoken(isArmed ? `${warning}Нажми ещё раз, чтобы удалить ${label}` : null);

  // The outer view animates the change of width. The two-line question limits font scaling because
  // the button's height is fixed: 2 lines × 18 × 1.15 = 41.4, which still fits into 44.
  return (
    <Animated.View layout={layout} {...heard}>
      <PressScale
        to={0.92}
        accessibilityRole="button"
        accessibilityLabel={isArmed ? `Точно удалить ${label}` : `Удалить ${label}`}
        disabled={disabled}
        onPress={press}
        style={[
          styles.button,
          isArmed && styles.armed,
          { backgroundColor: isArmed ? palette.danger : palette[tone] },
        ]}
      >
        {isArmed ? (
          <Animated.Text
            entering={questionIn}
            exiting={questionOut}
            numberOfLines={endsRepeat ? 2 : 1}
            maxFontSizeMultiplier={endsRepeat ? 1.15 : undefined}
            style={[kitText.chip, styles.question, { color: palette.labelContrast }]}
          >
            {endsRepeat ? 'Удалить\nвсе дни?' : 'Удалить?'}
          </Animated.Text>
        ) : (
          <TrashIcon size={19} color={palette.danger} />
        )}
      </PressScale>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 44,
    minWidth: 44,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  question: { textAlign: 'center' },
  armed: { paddingHorizontal: spacing.md },
});
