import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';

/** An address or a command that must stand out inside a sentence. */
export function Strong({ children }: { children: ReactNode }) {
  const { label } = useThemeColor();
  return <Text style={[styles.strong, { color: label }]}>{children}</Text>;
}

const styles = StyleSheet.create({ strong: { fontFamily: fontFamily.textHeavy } });
