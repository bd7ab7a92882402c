import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut, ReduceMotion } from 'react-native-reanimated';
import { motion, radius, spacing, useThemeColor } from '@/design';
import { TrashIcon } from '@/design/icons';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';
import { useOneTap } from '@/ui/useOneTap';
import { kitText } from './kitText';
import { useKitLayout } from './useKitLayout';

export const CONFIRM_ARM_MS = 5000;

const questionIn = FadeIn.duration(motion.duration.microMs).reduceMotion(ReduceMotion.Never);
const questionOut = FadeOut.duration(100).reduceMotion(ReduceMotion.Never);

type Props = {
  /** What goes, in the accusative: «задачу», «приз». */
  label: string;
  onConfirm: () => void;
  disabled?: boolean;
  tone?: 'background' | 'surface' | 'track';
};

/** Deletes at the second press; the first one only asks, and a double tap is no answer. */
export function ArmedTrash({ label, onConfirm, disabled = false, tone = 'background' }: Props) {
  const palette = useThemeColor();
  const layout = useKitLayout();
  const { once, tapStyle } = useOneTap();
  const [isArmed, setArmed] = useState(false);

  useEffect(() => {
    if (!isArmed) return;
    const timer = setTimeout(() => setArmed(false), CONFIRM_ARM_MS);
    return () => clearTimeout(timer);
  }, [isArmed]);

  const press = () => {
    if (!isArmed) {
      haptics.warning();
      setArmed(true);
      return;
    }
    setArmed(false);
    onConfirm();
  };

  return (
    <Animated.View layout={layout}>
      <PressScale
        to={0.92}
        accessibilityRole="button"
        accessibilityLabel={isArmed ? `Точно удалить ${label}` : `Удалить ${label}`}
        disabled={disabled}
        onPress={once(press)}
        style={[
          styles.button,
          isArmed && styles.armed,
          { backgroundColor: isArmed ? palette.danger : palette[tone] },
          tapStyle,
        ]}
      >
        {isArmed ? (
          <Animated.Text
            entering={questionIn}
            exiting={questionOut}
            numberOfLines={1}
            style={[kitText.chip, { color: palette.labelContrast }]}
          >
            Удалить?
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
  armed: { paddingHorizontal: spacing.md },
});
