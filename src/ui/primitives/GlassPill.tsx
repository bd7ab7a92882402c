import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { GlassSurface } from './GlassSurface';
import { PressScale } from './PressScale';
import { ThemedText } from './ThemedText';

type Props = {
  /** Shown in place of the children. */
  label?: string;
  accessibilityLabel?: string;
  onPress?: () => void;
  disabled?: boolean;
  /** As opaque as the tab bar, for busy backgrounds. */
  strong?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function GlassPill({
  label,
  accessibilityLabel,
  onPress,
  disabled,
  strong,
  style,
  children,
}: Props) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.95}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-disabled={disabled === true}
      disabled={disabled}
      onPress={onPress}
      style={[styles.pill, style]}
    >
      <GlassSurface
        fill={strong ? palette.barFill : palette.glassFill}
        stroke={palette.glassStroke}
        radius={radius.full}
      />
      <View style={styles.content} pointerEvents="none">
        {label ? (
          <ThemedText variant="bodyMedium" numberOfLines={1} style={styles.label}>
            {label}
          </ThemedText>
        ) : (
          children
        )}
      </View>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  pill: { height: 48, borderRadius: radius.full, overflow: 'hidden' },
  content: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
  },
  label: { fontFamily: fontFamily.textSemi, textAlign: 'center' },
});
