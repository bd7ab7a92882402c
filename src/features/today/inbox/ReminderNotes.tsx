import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { apiErrorMessage } from '@/data/api/errors';
import { calmLayout, calmPop, spacing, useMotionReduced, useThemeColor } from '@/design';
import { ClockIcon } from '@/design/icons';
import { useMinute } from '@/time/useNow';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { StatusLine } from '@/ui/settings/form';
import { typesetSmall } from '@/ui/typeset';
import type { SnoozedReminder } from './snoozeOutdated';
import type { ReminderInbox } from './useReminderInbox';

type Props = { inbox: ReminderInbox; style?: StyleProp<ViewStyle> };

/** What became of the answer to a reminder: when it comes again, or why nothing has changed. */
export const ReminderNotes = ({ inbox: { snoozed, error }, style }: Props) =>
  (snoozed || error) && <InboxNotes snoozed={snoozed} error={error} style={style} />;

type NotesProps = Pick<ReminderInbox, 'snoozed' | 'error'> & Pick<Props, 'style'>;

function InboxNotes({ snoozed, error, style }: NotesProps) {
  const still = useMotionReduced();
  const now = useMinute();
  const isAhead = snoozed !== null && snoozed.dueAt > now.getTime();
  if (!isAhead && !error) return null;
  return (
    <Animated.View
      entering={still ? undefined : calmPop()}
      layout={still ? undefined : calmLayout()}
      accessibilityLiveRegion="polite"
      style={[styles.notes, style]}
    >
      {isAhead && <SnoozedNote {...snoozed} />}
      {error && <StatusLine danger>{apiErrorMessage(error)}</StatusLine>}
    </Animated.View>
  );
}

function SnoozedNote({ at, label }: SnoozedReminder) {
  const { muted } = useThemeColor();
  return (
    <View style={styles.snoozed}>
      <ClockIcon size={16} color={muted} />
      <ThemedText variant="subhead" numberOfLines={2} style={styles.text}>
        {typesetSmall(`Напомню в ${at} · ${label}`)}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  /** In line with the headings of the blocks. */
  notes: { gap: spacing.sm, paddingHorizontal: spacing.xs },
  snoozed: { flexDirection: 'row', gap: spacing.xs, marginTop: spacing.xs },
  text: { flex: 1 },
});
