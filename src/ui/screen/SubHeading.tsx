import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';

export function SubHeading({ children }: { children: ReactNode }) {
  const palette = useThemeColor();
  return (
    <Text accessibilityRole="header" style={[styles.text, { color: palette.secondaryLabel }]}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
});
