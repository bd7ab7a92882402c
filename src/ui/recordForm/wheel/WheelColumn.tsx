/*
 * Draws one scrolling column of numbers and connects it to a motor that decides which row is in
 * the middle. Scroll events, taps, keys and screen reader actions go to the motor; it scrolls the
 * view, sets `centred` for the look of the rows, and reports selections through `onSelect`. The
 * motor is created once per mounting and outlives renders, so each render hands it the latest
 * props through `follow`.
 */
import {
  type ComponentRef,
  memo,
  type Ref,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useState,
} from 'react';
import { ScrollView, StyleSheet, Text, View, type ViewInstance } from 'react-native';
import { twoDigits } from '@/contracts/rules/formats';
import { fontFamily, useThemeColor } from '@/design';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import { wheelHands } from './wheelHands';
import { type Column, createWheelMotor, ROW_HEIGHT, rowOf, type WheelMotor } from './wheelMotor';
import { wheelVoice } from './wheelVoice';

/** Room above the first row and below the last, so that each can be in the middle. */
export const WHEEL_MARGIN = 2 * ROW_HEIGHT;

type Props = Column & { name: string; ref: Ref<WheelMotor>; view?: Ref<ViewInstance> };

export function WheelColumn({ values, selected, name, onSelect, onPass, ref, view }: Props) {
  const [centred, setCentred] = useState(selected);
  // The initializer runs once, so the motor keeps its timer and position across renders. The props
  // captured here are just the first ones.
  const [{ motor, attach, start }] = useState(() =>
    mountColumn({ values, selected, onSelect, onPass }, setCentred),
  );
  useImperativeHandle(ref, () => motor, [motor]);
  // Runs after every render, without a dependency list, so that the motor calls the current
  // callbacks. `follow` moves the wheel only if the selected value or the number of rows has
  // changed.
  useLayoutEffect(() => motor.follow({ values, selected, onSelect, onPass }));
  // The cleanup cancels a pending settle timer, so an unmounted column reports nothing.
  useEffect(() => motor.stop, [motor]);

  // When a row has just been removed, `centred` may be missing from `values` for one render and
  // counts as row 0. `follow` then centres the selected value.
  const centredRow = rowOf({ values, selected: centred });
  const voice = wheelVoice(name, centred, motor);
  return (
    <View ref={view} {...voice.control} style={styles.column}>
      <ScrollView
        ref={attach}
        contentOffset={start}
        contentContainerStyle={styles.rows}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        // Otherwise the form or the sheet around it would scroll instead on Android.
        nestedScrollEnabled
        overScrollMode="never"
        snapToInterval={ROW_HEIGHT}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => motor.scrolled(nativeEvent.contentOffset.y)}
        onContentSizeChange={motor.realign}
        {...voice.rows}
        {...wheelHands(motor).column}
      >
        {values.map((item, row) => (
          <WheelRow
            key={item}
            item={item}
            row={row}
            name={name}
            distance={Math.min(Math.abs(row - centredRow), 2)}
            motor={motor}
          />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The motor exists before the scroll view does. Until `attach` has run, and again after
 * unmounting, its scroll commands do nothing.
 */
function mountColumn(column: Column, show: (value: number) => void) {
  let scroller: ComponentRef<typeof ScrollView> | null = null;
  const motor = createWheelMotor(column, {
    scrollTo: (y, animated) => scroller?.scrollTo({ y, animated }),
    show,
    tick: haptics.selection,
  });
  // Created once, so React does not detach and attach the view on each render, which would realign
  // the wheel while it turns.
  const attach = (view: typeof scroller) => {
    scroller = view;
    motor.realign();
  };
  // The value 10 among the minutes is row 2, so the column starts at offset 96. The top padding of
  // two rows brings that row to the middle.
  return { motor, attach, start: { x: 0, y: rowOf(column) * ROW_HEIGHT } };
}

/**
 * `distance` ends at 2, which lets `memo` skip the far rows. From row 5 to row 6, the rows 4 to 7
 * get a new distance; row 3 keeps its 2.
 */
type RowProps = { item: number; row: number; name: string; distance: number; motor: WheelMotor };

/** Turning the wheel by one row re-renders four rows, not twenty-four. */
const WheelRow = memo(function WheelRow({ item, row, name, distance, motor }: RowProps) {
  const palette = useThemeColor();
  const isCentred = distance === 0;
  return (
    <Press
      repeats
      accessibilityRole="button"
      accessibilityLabel={`${name} ${twoDigits(item)}`}
      aria-selected={isCentred}
      onPress={() => motor.pick(row)}
      {...wheelHands(motor).row}
      style={styles.row}
    >
      <Text
        maxFontSizeMultiplier={1.4}
        style={
          isCentred
            ? [styles.centred, { color: palette.label }]
            : [styles.other, { color: palette.tertiaryLabel, opacity: distance === 1 ? 0.8 : 0.5 }]
        }
      >
        {twoDigits(item)}
      </Text>
    </Press>
  );
});

/**
 * Each row must be exactly `ROW_HEIGHT` high, because the motor finds the row by dividing the
 * scroll offset by it.
 */
const styles = StyleSheet.create({
  column: { width: 104 },
  rows: { paddingVertical: WHEEL_MARGIN },
  row: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  centred: { fontSize: 26, lineHeight: 30, fontFamily: fontFamily.displayBold },
  other: { fontSize: 20, lineHeight: 24, fontFamily: fontFamily.display },
});
