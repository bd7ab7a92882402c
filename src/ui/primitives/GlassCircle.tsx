import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { GlassSurface } from './GlassSurface';
import { PressScale } from './PressScale';

type Props = {
  label: string;
  onPress?: () => void;
  size?: number;
  disabled?: boolean;
  /** The icon. */
  children?: ReactNode;
};

export function GlassCircle({ label, onPress, size = 52, disabled = false, children }: Props) {
  const palette = useThemeColor();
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
      <GlassSurface fill={palette.glassFill} stroke={palette.glassStroke} radius={radius.full} />
      <View style={styles.content} pointerEvents="none">
        {children}
      </View>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  circle: { borderRadius: radius.full, overflow: 'hidden' },
  disabled: { opacity: 0.5 },
  content: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
  },
});
