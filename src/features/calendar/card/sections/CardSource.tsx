/*
 * Shows the line that `sourceLine` words about where a record came from, with a microphone before
 * it if it came by voice.
 */
import { StyleSheet, View } from 'react-native';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import { spacing, useThemeColor } from '@/design';
import { MicIcon } from '@/design/icons';
import { calendarLabels } from '@/time/labels';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { sourceLine } from '../cardWording';
import type { CardMembers } from './Avatar';

type Props = { entry: CalendarEntryDetail; members: CardMembers; timeZone: string };

/**
 * `source` may be absent: the text is shown all the same, without the icon. Its dates are worded
 * for the given zone.
 */
export function CardSource({ entry, members, timeZone }: Props) {
  const { secondaryLabel } = useThemeColor();
  return (
    <View style={styles.source}>
      {entry.source?.kind === 'VOICE' && <MicIcon size={14} color={secondaryLabel} />}
      <ThemedText variant="subhead" style={styles.text}>
        {sourceLine(entry, members, calendarLabels(timeZone))}
      </ThemedText>
    </View>
  );
}

/**
 * `flex: 1` makes a long line wrap beside the icon.
 */
const styles = StyleSheet.create({
  source: { paddingHorizontal: spacing.xs, flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flex: 1 },
});
