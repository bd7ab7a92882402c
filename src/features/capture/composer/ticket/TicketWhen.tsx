import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { fontFamily, memberColorOf, memberPalette, radius, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import type { WhenLabels } from '../../phrase/ticketTexts';

/** The day and the hour, large enough to be checked at a glance. */
export function TicketWhen({ day, time, date, allDay }: WhenLabels) {
  const { secondaryLabel } = useThemeColor();
  const quiet = [styles.date, { color: secondaryLabel }];

  return (
    <View style={styles.when}>
      <ThemedText {...ONE_LINE} style={styles.day}>
        {day}
      </ThemedText>
      {time && (
        <ThemedText {...ONE_LINE} style={styles.time}>
          {time}
        </ThemedText>
      )}
      <ThemedText {...ONE_LINE} style={quiet}>
        {date}
      </ThemedText>
      {allDay && (
        <ThemedText {...ONE_LINE} style={quiet}>
          весь день
        </ThemedText>
      )}
    </View>
  );
}

/** The column keeps its width, also on a phone set to large letters. */
const ONE_LINE = { numberOfLines: 1, adjustsFontSizeToFit: true };

type BandProps = { people: string[]; members: ReadonlyMap<string, FamilyMember> };

/** The ticket's edge, shared out among its people. */
export function TicketBand({ people, members }: BandProps) {
  const { ink } = useThemeColor();
  return (
    <View testID="band" style={[styles.band, people.length === 0 && { backgroundColor: ink }]}>
      {people.map((id) => (
        <View
          key={id}
          style={{ flex: 1, backgroundColor: memberColorOf(memberPalette, members, id) }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  band: { width: 5, borderRadius: radius.full, overflow: 'hidden' },
  when: { width: 118 },
  day: { fontSize: 20, lineHeight: 28, fontFamily: fontFamily.display },
  time: {
    fontSize: 38,
    lineHeight: 44,
    fontFamily: fontFamily.display,
    fontVariant: ['tabular-nums'],
  },
  date: { fontSize: 17, lineHeight: 22, fontFamily: fontFamily.textSemi },
});
