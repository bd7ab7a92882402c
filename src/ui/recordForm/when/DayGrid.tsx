/*
 * Lays out one month as rows of seven equal cells under the weekday names and marks today and the
 * selected day. Both marks come from comparing day keys, and a press hands the cell's date to
 * `onPick`; the selection itself stays with the caller. The selected cell swaps its plain circle
 * for a filled one that grows into place as it mounts.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { WEEKDAYS_SHORT } from '@/contracts/rules/formats';
import { calmTiming, fontFamily, radius, useThemeColor } from '@/design';
import { spokenDay } from '@/time/spokenDay';
import { type Month, monthMatrix, type WallDate } from '@/time/wallDate';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';

/**
 * Numbers of the weekdays in the order of the columns, with 0 last. They pick the names from
 * `WEEKDAYS_SHORT`, whereas a week's cells are read by position: the name with number 0 stands
 * above `week[6]`.
 */
const COLUMNS = [1, 2, 3, 4, 5, 6, 0];
/**
 * Six weeks make a fixed height of 264. The circle of 38 leaves 3 above and below it in a cell.
 */
const CELL_HEIGHT = 44;
/**
 * The growth plays even when the system asks for reduced motion. `reduceMotion` has to follow the
 * spread to win over a setting in `calmTiming`.
 */
const POP = { ...calmTiming, reduceMotion: ReduceMotion.Never };

type Props = {
  month: Month;
  selectedKey: string | null;
  todayKey: string;
  onPick: (day: WallDate) => void;
};

export function DayGrid({ month, selectedKey, todayKey, onPick }: Props) {
  return (
    <View>
      <View aria-hidden style={styles.week}>
        {COLUMNS.map((weekday) => (
          <ThemedText key={weekday} variant="caption" style={styles.weekday}>
            {WEEKDAYS_SHORT[weekday]}
          </ThemedText>
        ))}
      </View>
      <View style={styles.weeks}>
        {monthMatrix(month).map((week) => (
          <View key={week.find(Boolean)?.key} style={styles.week}>
            {COLUMNS.map((weekday, column) => {
              const cell = week[column];
              // An empty cell takes up its seventh of the row, so that the days beside it stay
              // under their weekdays.
              if (!cell) return <View key={weekday} style={styles.cell} />;
              return (
                <DayCell
                  key={weekday}
                  day={cell.wall}
                  selected={cell.key === selectedKey}
                  isToday={cell.key === todayKey}
                  onPick={onPick}
                />
              );
            })}
          </View>
        ))}
      </View>
    </View>
  );
}

type CellProps = Pick<Props, 'onPick'> & { day: WallDate; selected: boolean; isToday: boolean };

/**
 * The ring for today belongs to the plain circle and gives way to the fill when today is selected.
 * The spoken label mentions today in both cases.
 */
function DayCell({ day, selected, isToday, onPick }: CellProps) {
  const { ink } = useThemeColor();
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={spokenDay(day, { isToday })}
      aria-selected={selected}
      onPress={() => onPick(day)}
      style={styles.cell}
    >
      {selected ? (
        <SelectedDay number={day.day} />
      ) : (
        <View style={[styles.circle, isToday && { borderWidth: 1.5, borderColor: ink }]}>
          <ThemedText variant="bodyMedium" maxFontSizeMultiplier={1.4}>
            {day.day}
          </ThemedText>
        </View>
      )}
    </Press>
  );
}

/**
 * Mounted when its day becomes selected, so each newly chosen day plays the growth from the start,
 * as does a grid that mounts with a selected day.
 */
function SelectedDay({ number }: { number: number }) {
  const { accent, accentContrast } = useThemeColor();
  // At 0.72 the circle of 38 starts about 27 wide. Scaling is a transform, so the neighbouring
  // cells do not move.
  const scale = useSharedValue(0.72);
  // The shared value is the same object on every render, so the effect runs once per mounting and
  // later renders do not restart the growth.
  useEffect(() => scale.set(withTiming(1, POP)), [scale]);
  const popStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  return (
    <Animated.View style={[styles.circle, { backgroundColor: accent }, popStyle]}>
      <ThemedText maxFontSizeMultiplier={1.4} style={[styles.bold, { color: accentContrast }]}>
        {number}
      </ThemedText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // The height of the longest month: a growing sheet would move the arrows away from the finger.
  weeks: { height: 6 * CELL_HEIGHT },
  week: { flexDirection: 'row' },
  weekday: { flex: 1, paddingBottom: 4, textAlign: 'center' },
  cell: { flex: 1, height: CELL_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  circle: {
    width: 38,
    height: 38,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  bold: { fontFamily: fontFamily.textBold },
});
