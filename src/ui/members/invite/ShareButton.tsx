/*
 * Draws the button that opens the system's share sheet and blocks itself until the sheet is done.
 * The caller's promise is the signal: a press sets `isSharing`, and the button can be pressed
 * again once `onPress` resolves.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { ShareIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';

type Props = {
  title: string;
  /** Resolves when the system's share sheet has closed: a second one can't open over it. */
  onPress: () => Promise<unknown>;
  tone?: 'ink' | 'soft';
  disabled?: boolean;
  accessibilityLabel?: string;
};

export function ShareButton({
  title,
  onPress,
  tone = 'ink',
  disabled = false,
  accessibilityLabel,
}: Props) {
  const { ink, labelContrast, track, label } = useThemeColor();
  // Fill and text colour are picked as a pair, so the icon and title keep their contrast in both
  // tones.
  const [fill, color] = tone === 'ink' ? [ink, labelContrast] : [track, label];
  const [isSharing, setSharing] = useState(false);
  // Both reasons block the press, but only `disabled` fades the button. While the sheet is open it
  // keeps its full colour.
  const isIdle = disabled || isSharing;

  const press = async () => {
    // Set before the wait, so that a second press during `onPress` finds the button disabled.
    setSharing(true);
    await onPress();
    setSharing(false);
  };

  return (
    <PressScale
      haptic
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ?? title}
      aria-disabled={isIdle}
      disabled={isIdle}
      onPress={press}
      style={[styles.button, { backgroundColor: fill }, disabled && styles.disabled]}
    >
      <ShareIcon size={18} color={color} />
      <Text numberOfLines={1} style={[styles.title, { color }]}>
        {title}
      </Text>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 52,
    paddingHorizontal: 12,
    borderRadius: radius.full,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  disabled: { opacity: 0.5 },
  title: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textBold },
});
