import { type ComponentType, memo } from 'react';
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { fontFamily, radius, useThemeColor } from '@/design';
import { spokenDay } from '@/time/spokenDay';
import { wallFromDayKey } from '@/time/wallDate';
import { Press } from '@/ui/primitives/Press';
import type { Members } from '@/ui/records/entryPeople';
import type { DayCell } from '../model/days';

export const CELL_GAP = 3;

/** Props that the week strip and the month grid pass on to each day. */
export type DaysProps = {
  members: Members;
  conflicts: ReadonlySet<string>;
  /** Whether the records have loaded, so that a day without any is known to be free. */
  isKnown: boolean;
  onPick: (dayKey: string) => void;
};

export type MarksProps = Pick<DaysProps, 'members' | 'conflicts'> & {
  entries: readonly CalendarEntry[];
  isSelected: boolean;
  /** For past days: the colours fade, but texts stay readable. */
  isFaded: boolean;
};

type Props = DaysProps & {
  cell: DayCell;
  /** Whether the cell has the fainter background of a weekend. */
  isSoft?: boolean;
  shape: ViewStyle;
  /** Shown below the number. */
  Marks: ComponentType<MarksProps>;
};

/** Each pick creates new cells. `Day` gets their fields, so only the two changed days re-render. */
export const DayButton = ({ cell, ...rest }: Props) => (
  <Day
    {...rest}
    dayKey={cell.key}
    entries={cell.entries}
    isToday={cell.isToday}
    isPast={cell.isPast}
    isSelected={cell.isSelected}
  />
);

type DayProps = Omit<Props, 'cell'> &
  Pick<DayCell, 'entries' | 'isToday' | 'isPast' | 'isSelected'> & { dayKey: string };

const Day = memo(function Day(props: DayProps) {
  const { dayKey, entries, isToday, isPast, isSelected, isSoft, shape, Marks, onPick } = props;
  const palette = useThemeColor();
  const wall = wallFromDayKey(dayKey);
  const isFaded = isPast && !isSelected;
  const ground = isSoft || isFaded ? palette.overSkySoft : palette.overSky;
  const ink = isFaded ? palette.secondaryLabel : palette.label;
  const spoken = spokenDay(wall, {
    isToday,
    records: props.isKnown ? entries.length : null,
    hasClash: entries.some(({ id }) => props.conflicts.has(id)),
  });

  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={spoken}
      aria-selected={isSelected}
      onPress={() => onPick(dayKey)}
      style={[styles.day, shape, { backgroundColor: isSelected ? palette.ink : ground }]}
    >
      {/* A border on the cell itself would push its number out of line with the others. */}
      {isToday && !isSelected && <View style={[styles.today, { borderColor: palette.ink }]} />}
      <Text
        maxFontSizeMultiplier={1.15}
        style={[styles.number, { color: isSelected ? palette.labelContrast : ink }]}
      >
        {wall.day}
      </Text>
      <Marks
        entries={entries}
        members={props.members}
        conflicts={props.conflicts}
        isSelected={isSelected}
        isFaded={isFaded}
      />
    </Press>
  );
});

const styles = StyleSheet.create({
  day: { flex: 1, borderRadius: radius.md },
  today: { ...StyleSheet.absoluteFill, borderWidth: 2, borderRadius: radius.md },
  number: { textAlign: 'center', fontFamily: fontFamily.displaySemi, fontSize: 15, lineHeight: 18 },
});
