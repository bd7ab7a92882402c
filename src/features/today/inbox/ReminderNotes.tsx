/*
 * Shows what came of answering a reminder: a line with the time at which it returns, an error
 * line, or both. Nothing is rendered when neither applies. The snoozed line expires by comparing
 * its due time with the `now` that the caller passes, so it disappears on the first render after
 * that moment.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { apiErrorMessage } from '@/data/api/errors';
import { calmLayout, calmPop, spacing, useMotionReduced, useThemeColor } from '@/design';
import { ClockIcon } from '@/design/icons';
import { NewsLine } from '@/ui/settings/form';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { typesetSmall } from '@/ui/typeset';
import type { SnoozedReminder } from './snoozeOutdated';
import type { ReminderInbox } from './useReminderInbox';

type Props = { inbox: Pick<ReminderInbox, 'snoozed' | 'error'>; now: Date };

/** The result of an answer to a reminder: when it comes again, or why the answer failed. */
export function ReminderNotes({ inbox: { snoozed, error }, now }: Props) {
  // With reduced motion, both animations are left out and the notes simply appear.
  const still = useMotionReduced();
  // At the due time itself the promise is already dropped, because only a later `dueAt` counts.
  const promise = snoozed && snoozed.dueAt > now.getTime() ? snoozed : null;
  // Leaving before the animated view keeps an empty container out of the layout. It also lets the
  // entrance play when a first note arrives.
  if (!promise && !error) return null;

  return (
    <Animated.View
      entering={still ? undefined : calmPop()}
      layout={still ? undefined : calmLayout()}
      style={styles.notes}
    >
      {promise && <SnoozedNote {...promise} />}
      {error && <NewsLine danger>{apiErrorMessage(error)}</NewsLine>}
    </Animated.View>
  );
}

/**
 * `at` is already a finished clock text such as «01:30», so no zone is needed here.
 */
function SnoozedNote({ at, label }: SnoozedReminder) {
  const { muted } = useThemeColor();
  return (
    <View style={styles.snoozed}>
      <ClockIcon size={16} color={muted} />
      <SpokenText variant="subhead" numberOfLines={2} style={styles.text}>
        {typesetSmall(`Напомню в ${at} · ${label}`)}
      </SpokenText>
    </View>
  );
}

const styles = StyleSheet.create({
  notes: { gap: spacing.sm, paddingHorizontal: spacing.xs },
  snoozed: { flexDirection: 'row', gap: spacing.xs, marginTop: spacing.xs },
  text: { flex: 1 },
});
