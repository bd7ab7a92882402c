import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { heardAs } from '@/ui/spoken/heardAs';

export function SubHeading({ children }: { children: ReactNode }) {
  const palette = useThemeColor();
  return (
    <Text
      {...heardAs(children)}
      accessibilityRole="header"
      style={[styles.text, { color: palette.secondaryLabel }]}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
});
