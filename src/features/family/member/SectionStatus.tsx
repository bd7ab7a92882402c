/*
 * Puts a `NewsLine` below a card, slightly inset from its edges; the caller decides whether it
 * looks like an error.
 */
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { NewsLine } from '@/ui/settings/form';

/** The line under a section's card. */
export function SectionStatus({ text, danger }: { text: string; danger: boolean }) {
  return (
    <View style={styles.line}>
      <NewsLine danger={danger}>{text}</NewsLine>
    </View>
  );
}

const styles = StyleSheet.create({ line: { paddingHorizontal: spacing.xs } });
