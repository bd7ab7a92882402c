import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import {
  fontFamily,
  memberColorOf,
  memberPalette,
  memberSurface,
  radius,
  useThemeColor,
} from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import type { WhenLabels } from '../../phrase/ticketTexts';

/** Below this width the column is smaller, and the title keeps its room. */
const NARROW_PHONE = 375;
const scaleOn = (width: number) => (width < NARROW_PHONE ? 0.82 : 1);
export const whenWidth = (windowWidth: number) => 118 * scaleOn(windowWidth);

/** «Послезавтра» and «Понедельник» fit in smaller letters only. */
const LONG_DAY = 9;

/** The day and the hour, large enough to be checked at a glance. */
export function TicketWhen({ day, time, date, until }: WhenLabels) {
  const { secondaryLabel } = useThemeColor();
  const { width } = useWindowDimensions();
  const scale = scaleOn(width);
  const sized = (size: number, line: number) => ({
    fontSize: size * scale,
    lineHeight: line * scale,
  });
  const quiet = [styles.date, sized(17, 22), { color: secondaryLabel }];

  return (
    <View accessible style={{ width: whenWidth(width) }}>
      <ThemedText {...ONE_LINE} style={[styles.day, sized(day.length > LONG_DAY ? 16 : 20, 28)]}>
        {day}
      </ThemedText>
      {time && (
        <ThemedText {...ONE_LINE} style={[styles.time, sized(38, 44)]}>
          {time}
        </ThemedText>
      )}
      <ThemedText {...ONE_LINE} style={quiet}>
        {date}
      </ThemedText>
      {until && (
        <ThemedText {...ONE_LINE} style={quiet}>
          {until}
        </ThemedText>
      )}
    </View>
  );
}

/** The column keeps its width, also with large system text. */
const ONE_LINE = { numberOfLines: 1, adjustsFontSizeToFit: true };

type BandProps = { people: string[]; members: ReadonlyMap<string, FamilyMember> };

/** The ticket's edge in the colours of its people. */
export function TicketBand({ people, members }: BandProps) {
  const { ink } = useThemeColor();
  return (
    <View testID="band" style={[styles.band, people.length === 0 && { backgroundColor: ink }]}>
      {people.map((id) => (
        <View
          key={id}
          style={{
            flex: 1,
            backgroundColor: memberSurface(memberColorOf(memberPalette, members, id)).fill,
          }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  band: { width: 5, borderRadius: radius.full, overflow: 'hidden' },
  day: { fontFamily: fontFamily.display },
  time: {
    fontFamily: fontFamily.display,
    fontVariant: ['tabular-nums'],
  },
  date: { fontFamily: fontFamily.textSemi },
});
