/*
 * Draws the rows that stand between the tasks: group titles, the line for a finished day, a failed
 * tick and the button that unfolds the completed tasks. They hold no list state: labels, counts
 * and the expanded flag come in as props, and the button only reports a press.
 */
import { StyleSheet, Text, View } from 'react-native';
import { spacing, text, useThemeColor } from '@/design';
import { ChevronRightIcon } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { usePressed } from '@/ui/usePressed';

// The rows between the tasks.

type HeaderProps = { label: string; counter?: string; isDanger: boolean };

export const GroupHeader = ({ label, counter, isDanger }: HeaderProps) => (
  <View style={styles.header}>
    <SectionHeader label={label} counter={counter} tone={isDanger ? 'danger' : 'muted'} />
  </View>
);

export const AllDone = () => (
  <ThemedText variant="subhead" style={styles.line}>
    На сегодня всё
  </ThemedText>
);

/** Not announced: screen readers have read it in the toast. */
export function TickError({ message }: { message: string }) {
  const { danger } = useThemeColor();
  return (
    <ThemedText variant="subhead" style={[styles.error, { color: danger }]}>
      {message}
    </ThemedText>
  );
}

/**
 * The owner of the list keeps `isExpanded` and must change it in `onPress`; otherwise the chevron
 * and the spoken state stay as they are.
 */
type CompletedProps = { count: number; isExpanded: boolean; onPress: () => void };

export function CompletedHeader({ count, isExpanded, onPress }: CompletedProps) {
  const { secondaryLabel } = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  // React Native doesn't report this change to Android.
  useSpokenChange(isExpanded ? 'Развёрнуто' : 'Свёрнуто');
  // For screen readers the label stands in for the text inside, and aria-expanded carries what
  // sighted people see from the chevron. The press handlers are spread after `onPress`, so one
  // with the same name would replace it.
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel="Выполненные дела"
      accessibilityHint="Показать или скрыть список"
      aria-expanded={isExpanded}
      onPress={onPress}
      {...pressHandlers}
      style={[styles.completed, pressed && styles.pressed]}
    >
      <Text style={[text.eyebrow, { color: secondaryLabel }]}>{`ВЫПОЛНЕННЫЕ (${count})`}</Text>
      <View style={isExpanded && styles.turned}>
        <ChevronRightIcon size={16} color={secondaryLabel} />
      </View>
    </Press>
  );
}

/**
 * minHeight keeps the button tall enough to press with small text and still lets it grow with a
 * larger font. Turning the right chevron by -90 degrees makes it point up when the list is open.
 */
const styles = StyleSheet.create({
  header: { paddingTop: spacing.md, paddingBottom: spacing.xs },
  line: { paddingHorizontal: spacing.xs, paddingBottom: spacing.xs },
  error: { paddingHorizontal: spacing.xs, paddingTop: spacing.md },
  completed: {
    minHeight: 44,
    marginTop: spacing.sm,
    paddingHorizontal: spacing.xs,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  pressed: { opacity: 0.7 },
  turned: { transform: [{ rotate: '-90deg' }] },
});
