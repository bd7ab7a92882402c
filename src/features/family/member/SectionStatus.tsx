import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { StatusLine } from '@/ui/settings/form';

/** The line under a section's card. A screen reader says it as it comes. */
export function SectionStatus({ text, danger }: { text: string; danger: boolean }) {
  return (
    <View accessibilityRole="alert" accessibilityLiveRegion="polite" style={styles.line}>
      <StatusLine danger={danger}>{text}</StatusLine>
    </View>
  );
}

const styles = StyleSheet.create({ line: { paddingHorizontal: spacing.xs } });
