/*
 * Holds the three buttons of the toasts: confirm, open and close. They keep no state and only
 * report presses, so the toast that renders them decides what happens and passes in whether a
 * confirmation is under way.
 */
import { StyleSheet } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { CheckIcon, CloseIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';

/**
 * While busy, the button is dimmed and disabled, so a second tap can't confirm the same delivery
 * twice. Its label stays, which keeps the width of the row steady.
 */
export function ToastConfirmButton({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const { ink, labelContrast } = useThemeColor();
  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel="Добавить"
      aria-busy={isBusy}
      disabled={isBusy}
      to={0.95}
      haptic
      onPress={onPress}
      style={[styles.pill, { backgroundColor: ink }, isBusy && styles.busy]}
    >
      <CheckIcon size={18} color={labelContrast} />
      <ThemedText style={[styles.label, styles.bold, { color: labelContrast }]}>
        Добавить
      </ThemedText>
    </PressScale>
  );
}

type OpenProps = {
  title?: string;
  /**
   * What screen readers say instead of the title, for when «Открыть» alone doesn't tell what
   * opens.
   */
  announced?: string;
  /** First in its row: its text is aligned with the title. */
  isFirst?: boolean;
  onPress: () => void;
};

export function ToastOpenButton({
  title = 'Открыть',
  announced = title,
  isFirst,
  onPress,
}: OpenProps) {
  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel={announced}
      to={0.95}
      haptic
      onPress={onPress}
      style={[styles.pill, isFirst && styles.flush]}
    >
      <ThemedText style={styles.label}>{title}</ThemedText>
    </PressScale>
  );
}

/**
 * The icon has no text, so the label is its only name for screen readers. The cross is 32 points
 * wide, and the hit slop of 10 on each side makes the touch area 52.
 */
export function ToastCloseButton({ onPress }: { onPress: () => void }) {
  const { tabInactive } = useThemeColor();
  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel="Закрыть"
      hitSlop={10}
      onPress={onPress}
      style={styles.cross}
    >
      <CloseIcon size={18} color={tabInactive} />
    </PressScale>
  );
}

/**
 * Shared by the pill and its flush variant: the negative margin cancels exactly this padding, so
 * the text of a first button lines up with the title while its touch area stays whole.
 */
const PILL_PADDING = 16;

/**
 * The automatic left margin of the cross takes up the free space and pushes it to the far end of
 * the row.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 40,
    paddingHorizontal: PILL_PADDING,
    borderRadius: radius.full,
  },
  flush: { marginLeft: -PILL_PADDING },
  busy: { opacity: 0.6 },
  label: { fontSize: 15, lineHeight: 19, fontFamily: fontFamily.textSemi },
  bold: { fontFamily: fontFamily.textBold },
  cross: {
    width: 32,
    height: 32,
    marginLeft: 'auto',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
