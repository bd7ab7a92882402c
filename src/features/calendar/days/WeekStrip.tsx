/*
 * Draws the seven days of a week in one row, with beads for the people who have records and a dot
 * for a conflict. Unlike the month, which has a bar per record, it sums up a day by its people.
 * `Beads` is handed to the day button, which supplies the day's entries and state.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { dayPeople } from '@/ui/records/entryPeople';
import type { DayCell } from '../model/days';
import { CELL_GAP, DayButton, type DaysProps, type MarksProps } from './DayButton';
import { MemberBeads } from './MemberBeads';

/** On a screen of this width, a cell has just enough room for the dot, three beads and «+5». */
const ROOMY = 390;

export const WeekStrip = ({ cells, ...days }: DaysProps & { cells: readonly DayCell[] }) => (
  <View style={styles.week}>
    {cells.map((cell) => (
      <DayButton key={cell.key} {...days} cell={cell} shape={styles.cell} Marks={Beads} />
    ))}
  </View>
);

function Beads({ entries, members, conflicts, isSelected, isFaded }: MarksProps) {
  const palette = useThemeColor();
  // A 360-wide screen gives 360 / 390, about 0.92. Wider screens keep the marks at full size,
  // since just a scale below 1 is applied.
  const scale = useWindowDimensions().width / ROOMY;
  // A transform doesn't change the layout: the line still takes its full 52 by 11 while its
  // content is drawn smaller. The check for entries matters too, because `MemberBeads` draws a
  // fallback bead for an empty list, and a free day would look busy.
  return (
    <View style={[styles.line, scale < 1 && { transform: [{ scale }] }]}>
      {entries.some(({ id }) => conflicts.has(id)) && (
        <View testID="clash" style={[styles.clash, { backgroundColor: palette.conflict }]} />
      )}
      {entries.length > 0 && (
        <MemberBeads
          people={dayPeople(entries, members)}
          fallback={palette.chevron}
          size={7}
          ring={isSelected ? palette.ink : palette.surface}
          isFaded={isFaded}
          extraColor={isSelected ? palette.labelContrast : palette.label}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  week: { flexDirection: 'row', gap: CELL_GAP },
  cell: { height: 52, justifyContent: 'center', gap: 4 },
  line: {
    width: 52,
    height: 11,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 1,
  },
  clash: { width: 5, height: 5, borderRadius: radius.full },
});
