/*
 * A button 44 across on the palette's `overSky` colour, which shrinks to 92% while pressed. With
 * the `hitSlop` of 4 on each side, it can be touched over 52.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useThemeColor } from '@/design';
import { PressScale } from './PressScale';

type Props = { label: string; onPress: () => void; children: ReactNode };

/** A round icon button for a header above the sky. */
export function SkyButton({ label, onPress, children }: Props) {
  const { overSky } = useThemeColor();
  return (
    <PressScale
      to={0.92}
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={4}
      onPress={onPress}
      style={[styles.button, { backgroundColor: overSky }]}
    >
      {children}
    </PressScale>
  );
}

/**
 * Hiding the overflow here would cut off the TouchMargin that extends the button in browsers.
 */
const styles = StyleSheet.create({
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
