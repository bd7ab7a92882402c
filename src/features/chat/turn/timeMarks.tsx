/*
 * Renders the chat's marks of time: a centred pill with the day, and the small time under a turn.
 * Both show the strings they are given, so formatting is up to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { CHAT_GUTTER, HEAD_GAP, HEAD_SIZE, TURN_INSET } from './metrics';

export function DaySeparator({ label }: { label: string }) {
  const { track, secondaryLabel } = useThemeColor();
  // The inner view is the accessible one, so the heading that a screen reader focuses is as large
  // as the pill, not as the whole row.
  return (
    <View style={styles.separator}>
      <View accessible accessibilityRole="header" style={[styles.day, { backgroundColor: track }]}>
        <Text style={[styles.dayLabel, { color: secondaryLabel }]}>{label}</Text>
      </View>
    </View>
  );
}

/** Shown under the last entry of a turn. `own`: aligned right, under the member's message. */
export function EntryTime({ time, own = false }: { time: string; own?: boolean }) {
  const { tertiaryLabel } = useThemeColor();
  return (
    <Text
      accessibilityLabel={`в ${time}`}
      // The member's own message already says the time.
      importantForAccessibility={own ? 'no' : 'auto'}
      style={[styles.time, own ? styles.ownTime : styles.turnTime, { color: tertiaryLabel }]}
    >
      {time}
    </Text>
  );
}

/**
 * `turnTime` adds up the inset, the head and the gap, 12 + 30 + 10 = 52, to start to the right of
 * the head. It follows when these metrics change.
 */
const styles = StyleSheet.create({
  separator: { alignItems: 'center', paddingTop: 18, paddingBottom: 4 },
  day: {
    minHeight: 26,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: radius.full,
  },
  dayLabel: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textBold },
  time: { paddingTop: 4, fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textMedium },
  ownTime: { alignSelf: 'flex-end', marginRight: CHAT_GUTTER },
  turnTime: { alignSelf: 'flex-start', marginLeft: TURN_INSET + HEAD_SIZE + HEAD_GAP },
});
