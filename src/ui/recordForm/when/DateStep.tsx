/*
 * Shows the days to choose from: optional chips for quick days, a month title between two arrows,
 * and the grid of that month. It keeps no state of its own. An arrow asks the caller for another
 * month through `onMonth`, and a chip or a grid cell passes its day to `onPick`; both choices show
 * up here when the caller sends new props.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';
import { ChevronLeftIcon, ChevronRightIcon, type IconProps } from '@/design/icons';
import { quickDayOptions } from '@/time/eventForm';
import { monthTitle } from '@/time/labels';
import { addMonthsWall } from '@/time/recordForm/repeats';
import { dayKey, type Month, type WallDate } from '@/time/wallDate';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ChoiceRail } from '@/ui/sheet/ChoiceChip';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { DayGrid } from './DayGrid';
import { stepFade } from './stepFade';

type Props = {
  date: WallDate | null;
  today: WallDate;
  /**
   * Separate from `date`, so that paging through the months leaves the chosen day alone.
   */
  month: Month;
  hasQuickDays: boolean;
  onMonth: (month: Month) => void;
  onPick: (day: WallDate) => void;
};

export function DateStep({ date, today, month, hasQuickDays, onMonth, onPick }: Props) {
  // Days are compared by key because equal dates can be different objects. Null matches no day, so
  // nothing is marked until a date is chosen.
  const selectedKey = date && dayKey(date);
  // Also the key of the animated view below. Another month therefore mounts a new grid, which
  // fades in, while choosing a day in the same month keeps the grid and its cells.
  const title = monthTitle(month);
  const spoken = useSpokenChange(title);
  // Counts from day 1, which every month has, so a step from January to February does not start
  // from a day that February lacks.
  const turn = (months: number) => onMonth(addMonthsWall({ ...month, day: 1 }, months));

  return (
    <>
      {hasQuickDays && (
        <ChoiceRail
          choices={quickDayOptions(today).map(({ label, wall }) => ({
            label,
            selected: dayKey(wall) === selectedKey,
            onPress: () => onPick(wall),
          }))}
        />
      )}
      <View style={styles.months}>
        <NavArrow label="Предыдущий месяц" Icon={ChevronLeftIcon} onPress={() => turn(-1)} />
        <ThemedText variant="heading" {...spoken}>
          {title}
        </ThemedText>
        <NavArrow label="Следующий месяц" Icon={ChevronRightIcon} onPress={() => turn(1)} />
      </View>
      <Animated.View key={title} entering={stepFade()}>
        <DayGrid month={month} selectedKey={selectedKey} todayKey={dayKey(today)} onPick={onPick} />
      </Animated.View>
    </>
  );
}

type ArrowProps = { label: string; Icon: ComponentType<IconProps>; onPress: () => void };

/**
 * The icon has no text, so `label` is what a screen reader has to go by.
 */
function NavArrow({ label, Icon, onPress }: ArrowProps) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.92}
      haptic
      repeats
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={[styles.arrow, { backgroundColor: palette.track }]}
    >
      <Icon size={20} color={palette.ink} />
    </PressScale>
  );
}

const styles = StyleSheet.create({
  months: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  arrow: {
    width: 44,
    height: 44,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
