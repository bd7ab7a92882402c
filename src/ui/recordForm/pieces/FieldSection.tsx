/*
 * Puts a subheading above its children and keeps the same small gap between the heading and each
 * child; it holds no state.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { SubHeading } from '@/ui/screen/SubHeading';

export function FieldSection({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <SubHeading>{label}</SubHeading>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: spacing.sm } });
