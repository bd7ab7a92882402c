/*
 * Lays out a month's cells in rows of seven and draws a day's records as thin bars. The grid
 * passes `Bars` to the day button as its marks, along with the members and conflicts that the bars
 * need for their colours and borders. Days of other months arrive as null and become empty
 * spacers.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { entryColors } from '@/ui/records/entryPeople';
import { MemberStrip } from '@/ui/records/MemberStrip';
import type { DayCell } from '../model/days';
import { CELL_GAP, DayButton, type DaysProps, type MarksProps } from './DayButton';

/**
 * A day with five records shows three bars and «+2».
 */
const MOST_BARS = 3;
const COLUMNS = [0, 1, 2, 3, 4, 5, 6];

/**
 * The cells must form whole weeks, Monday first, since their position alone decides the row and
 * column.
 */
type Props = DaysProps & { cells: readonly (DayCell | null)[] };

export function MonthGrid({ cells, ...days }: Props) {
  // Index of the first cell in each row: 35 cells give 0, 7, 14, 21 and 28.
  const mondays = Array.from({ length: cells.length / 7 }, (_, week) => week * 7);
  return (
    <View style={styles.weeks}>
      {mondays.map((monday) => (
        <View key={monday} style={styles.week}>
          {COLUMNS.map((column) => {
            const cell = cells[monday + column];
            // The spacer takes up a seventh of the row like a day does; without it the first of
            // the month would slide to the left edge.
            if (!cell) return <View key={column} style={[styles.gap, styles.cell]} />;
            return (
              <DayButton
                key={column}
                {...days}
                cell={cell}
                isSoft={cell.isWeekend}
                shape={styles.cell}
                Marks={Bars}
              />
            );
          })}
        </View>
      ))}
    </View>
  );
}

/**
 * Entries are drawn in the order they come, so the first three get the bars and the rest are just
 * counted.
 */
function Bars({ entries, members, conflicts, isSelected, isFaded }: MarksProps) {
  const palette = useThemeColor();
  const clash = { borderWidth: 1, borderColor: palette.conflict };
  const ink = isSelected ? palette.labelContrast : palette.secondaryLabel;
  return (
    <>
      {entries.slice(0, MOST_BARS).map((entry) => (
        <MemberStrip
          key={entry.id}
          colors={entryColors(entry, members, palette.chevron)}
          style={[styles.bar, conflicts.has(entry.id) && clash, isFaded && styles.faded]}
        />
      ))}
      {entries.length > MOST_BARS && (
        <Text allowFontScaling={false} style={[styles.more, { color: ink }]}>
          {`+${entries.length - MOST_BARS}`}
        </Text>
      )}
    </>
  );
}

/**
 * The cell height is fixed, so a week's row is as tall with no records as with many.
 */
const styles = StyleSheet.create({
  weeks: { gap: CELL_GAP },
  week: { flexDirection: 'row', gap: CELL_GAP },
  gap: { flex: 1 },
  cell: { height: 70, paddingVertical: 6, paddingHorizontal: 4, gap: 3 },
  bar: { height: 5, borderRadius: 3 },
  faded: { opacity: 0.55 },
  more: { textAlign: 'center', fontFamily: fontFamily.textSemi, fontSize: 11, lineHeight: 12 },
});
