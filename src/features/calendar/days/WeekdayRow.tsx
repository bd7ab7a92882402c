/*
 * Draws the weekday names as a header whose columns line up with the day cells below.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, spacing } from '@/design';
import { weekdayShort } from '@/time/labels';
import { CELL_GAP } from './DayButton';

/**
 * Sunday is number 0 here, so it is put last for a week that starts on Monday.
 */
const WEEKDAYS = [1, 2, 3, 4, 5, 6, 0].map(weekdayShort);

/** Hidden from screen readers, which say the weekday with each day. */
export const WeekdayRow = ({ color }: { color: string }) => (
  <View aria-hidden style={styles.row}>
    {WEEKDAYS.map((weekday) => (
      <Text key={weekday} maxFontSizeMultiplier={1.3} style={[styles.weekday, { color }]}>
        {weekday}
      </Text>
    ))}
  </View>
);

/**
 * The gap and the side padding match those of the sliding pages; if one changes alone, the names
 * drift off their columns.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: CELL_GAP,
    paddingHorizontal: spacing.md,
    paddingTop: 14,
    paddingBottom: 6,
  },
  weekday: {
    flex: 1,
    textAlign: 'center',
    fontFamily: fontFamily.textBold,
    fontSize: 11,
    lineHeight: 14,
    letterSpacing: 0.5,
  },
});
