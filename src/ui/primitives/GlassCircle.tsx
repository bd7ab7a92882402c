/*
 * A glass button in the shape of a circle, which shrinks to 92% while pressed and fades to half
 * when disabled. PressScale takes the touches and cuts the glass to the circle; GlassFace draws
 * the glass and lets touches through.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { radius } from '@/design';
import { GlassFace } from './GlassFace';
import { PressScale } from './PressScale';

type Props = {
  /**
   * Heard, not seen: an icon has no words for a screen reader.
   */
  label: string;
  onPress?: () => void;
  size?: number;
  disabled?: boolean;
  /** The icon. */
  children?: ReactNode;
};

export function GlassCircle({ label, onPress, size = 52, disabled = false, children }: Props) {
  return (
    <PressScale
      to={0.92}
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[styles.circle, { width: size, height: size }, disabled && styles.disabled]}
    >
      <GlassFace>{children}</GlassFace>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  circle: { borderRadius: radius.full, overflow: 'hidden' },
  disabled: { opacity: 0.5 },
});
