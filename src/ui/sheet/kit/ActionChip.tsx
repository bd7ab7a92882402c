/*
 * Draws a pill button with a label and an optional icon. Its colours follow from whether it is
 * active and whether it stands on glass, and text and icon get the same one. As a switch or a
 * radio button it also reports `active` to screen readers and takes the handlers of
 * `pressBySpace`. `VisibilityChip` borrows the exported shape.
 */
import { type ReactNode, use } from 'react';
import { type AccessibilityRole, StyleSheet, Text } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { aloud } from '@/time/aloud';
import { OnGlassContext } from '@/ui/OnGlassContext';
import { pressBySpace } from '@/ui/pressBySpace';
import { PressScale } from '@/ui/primitives/PressScale';
import { kitText } from './kitText';

type Props = {
  label: string;
  /** Receives the colour of the text. */
  icon?: (color: string) => ReactNode;
  active?: boolean;
  onPress: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
  /** What the label is about. Screen readers read it even with hints switched off. */
  subject?: string;
  /** With "switch" or "radio", screen readers also hear whether the chip is on. */
  accessibilityRole?: AccessibilityRole;
};

export function ActionChip({
  label,
  icon,
  active = false,
  onPress,
  disabled = false,
  accessibilityLabel = label,
  subject,
  accessibilityRole = 'button',
}: Props) {
  const palette = useThemeColor();
  const onGlass = use(OnGlassContext);
  const color = active ? palette.labelContrast : palette.label;
  // `Sheet` provides this context around its content, so a chip there gets the fill made for
  // glass. An active chip ignores it and is filled with ink.
  const resting = onGlass ? palette.chipOnGlass : palette.track;
  // A plain button leaves `aria-checked` unset even when `active`, so its state shows in the
  // colours only.
  const isCheckable = accessibilityRole === 'switch' || accessibilityRole === 'radio';

  // A disabled chip doesn't get the key handlers: they hold `onPress` themselves and don't go
  // through `disabled`.
  return (
    <PressScale
      to={0.95}
      haptic
      hitSlop={2}
      accessibilityRole={accessibilityRole}
      accessibilityLabel={accessibilityLabel}
      accessibilityValue={subject ? { text: aloud(subject) } : undefined}
      aria-checked={isCheckable ? active : undefined}
      disabled={disabled}
      onPress={onPress}
      {...(isCheckable && !disabled && pressBySpace(onPress))}
      style={[
        chipShape.chip,
        styles.round,
        { backgroundColor: active ? palette.ink : resting },
        disabled && styles.disabled,
      ]}
    >
      {icon?.(color)}
      <Text numberOfLines={1} style={[kitText.chip, chipShape.label, { color }]}>
        {label}
      </Text>
    </PressScale>
  );
}

/**
 * `maxWidth` and the shrinking label work together: a long label is cut off within the chip
 * instead of pushing it past its parent.
 */
export const chipShape = StyleSheet.create({
  chip: {
    height: 40,
    maxWidth: '100%',
    paddingHorizontal: 14,
    borderRadius: radius.full,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
  },
  label: { flexShrink: 1 },
});

const styles = StyleSheet.create({
  /** Even with a single digit, as wide as a touch target. */
  round: { minWidth: 44, justifyContent: 'center' },
  disabled: { opacity: 0.5 },
});
