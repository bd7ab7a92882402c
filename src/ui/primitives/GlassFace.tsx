import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { GlassSurface } from './GlassSurface';

type Props = {
  /** As opaque as the tab bar, for busy backgrounds. */
  strong?: boolean;
  children?: ReactNode;
};

/** The glass of a round button, with its icon or label in the middle. */
export function GlassFace({ strong = false, children }: Props) {
  const palette = useThemeColor();
  return (
    <>
      <GlassSurface
        fill={strong ? palette.barFill : palette.glassFill}
        stroke={palette.glassStroke}
        radius={radius.full}
      />
      <View style={styles.content} pointerEvents="none">
        {children}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  content: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
  },
});
