/*
 * Renders a title and forty numbered rows in a scroll view, enough to see content pass behind the
 * bar. The bottom padding lets the last row scroll clear of it.
 */
import { ScrollView } from 'react-native';
import { spacing } from '@/design';
import { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
import { ThemedText } from '@/ui/primitives/ThemedText';

/** A page long enough to scroll under the floating bar. */
export function TabPage({ title }: { title: string }) {
  // The row text serves as its key, which works because the number makes it unique.
  return (
    <ScrollView
      contentContainerStyle={{
        padding: spacing.md,
        paddingBottom: FLOATING_BAR_CLEARANCE,
        gap: spacing.lg,
      }}
    >
      <ThemedText variant="screenTitle">{title}</ThemedText>
      {Array.from({ length: 40 }, (_, row) => `Строка ${row + 1}`).map((text) => (
        <ThemedText key={text}>{text}</ThemedText>
      ))}
    </ScrollView>
  );
}
