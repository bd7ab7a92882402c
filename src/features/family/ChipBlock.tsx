/*
 * Stacks an optional heading over a row of chips that wraps onto further lines. Without a heading,
 * or with an empty one, the chips stand alone.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { SubHeading } from '@/ui/screen/SubHeading';

export function ChipBlock({ heading, children }: { heading?: string; children: ReactNode }) {
  return (
    <View style={styles.block}>
      {heading && <SubHeading>{heading}</SubHeading>}
      <View style={styles.chips}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
