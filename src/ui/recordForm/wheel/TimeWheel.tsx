/*
 * Joins a column of hours and a column of minutes into one time. The caller owns `value`: a column
 * that has settled or was tapped reports its number, which goes out through `onChange` with the
 * other half taken from `value`, and the new `value` then comes back to both columns. Between
 * those reports the motors of the columns already know which row is in the middle, and `onPass`
 * and the handle read it from them.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { isSameTime, type WallTime } from '@/time/recordForm/wallTime';
import { WHEEL_MARGIN, WheelColumn } from './WheelColumn';
import { ROW_HEIGHT, type WheelMotor } from './wheelMotor';

const HOURS = Array.from({ length: 24 }, (_, hour) => hour);
/**
 * A minute such as 23 adds a thirteenth row between 20 and 25. The row goes once another minute is
 * selected, and since row numbers shift then, the motor jumps to the new position without
 * animation.
 */
const MINUTES = Array.from({ length: 12 }, (_, step) => step * 5);

/** A record at 7:23 keeps its minute until somebody turns the wheel. */
const minutesWith = (minute: number) =>
  MINUTES.includes(minute) ? MINUTES : [...MINUTES, minute].sort((a, b) => a - b);

export type TimeWheelHandle = {
  /** The time in the middle while the wheel is gliding, before `onChange`; otherwise null. */
  passingTime: () => WallTime | null;
};

type Props = {
  value: WallTime;
  /**
   * The result has to come back as `value`. If both columns glide and the hour settles first, the
   * minute's later report takes its hour from `value`, and would undo the turn if that were still
   * the old one.
   */
  onChange: (time: WallTime) => void;
  /** Called with every time that passes the middle. `value` stays the same meanwhile. */
  onPass?: (time: WallTime) => void;
  ref?: Ref<TimeWheelHandle>;
  /** The first column, for `useReadFirst`. */
  hoursView?: Ref<ViewInstance>;
};

export function TimeWheel({ value, onChange, onPass, ref, hoursView }: Props) {
  const palette = useThemeColor();
  const hours = useRef<WheelMotor>(null);
  const minutes = useRef<WheelMotor>(null);
  const [veil, clear] = palette.wheelFade;

  // Before a column has mounted there is no motor to ask, so its half comes from `value`.
  const shownTime = () => ({
    hour: hours.current?.centredValue() ?? value.hour,
    minute: minutes.current?.centredValue() ?? value.minute,
  });
  const pass = () => onPass?.(shownTime());

  // Without a dependency list the handle is renewed after each render and so compares with the
  // current `value`. With an old one, a wheel at rest would seem to be gliding.
  useImperativeHandle(ref, () => ({
    passingTime: () => {
      const shown = shownTime();
      return isSameTime(shown, value) ? null : shown;
    },
  }));

  return (
    <View style={[styles.wheel, { backgroundColor: veil }]}>
      <View
        style={[
          styles.band,
          { backgroundColor: palette.tabActiveFill, borderColor: palette.glassRim },
        ]}
      >
        <Text aria-hidden style={[styles.colon, { color: palette.label }]}>
          :
        </Text>
      </View>
      <WheelColumn
        ref={hours}
        view={hoursView}
        name="Часы"
        values={HOURS}
        selected={value.hour}
        onSelect={(hour) => onChange({ hour, minute: value.minute })}
        onPass={pass}
      />
      <WheelColumn
        ref={minutes}
        name="Минуты"
        values={minutesWith(value.minute)}
        selected={value.minute}
        onSelect={(minute) => onChange({ hour: value.hour, minute })}
        onPass={pass}
      />
      <LinearGradient colors={[veil, clear]} style={[styles.fade, styles.top]} />
      <LinearGradient colors={[clear, veil]} style={[styles.fade, styles.bottom]} />
    </View>
  );
}

/**
 * The fades lie over the columns, so touches have to pass through them to reach the rows.
 */
const across = { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' } as const;

/**
 * Five rows fit into the height: 48 + 2 * 96 = 240. The band covers 96 to 144, where the centred
 * row comes to rest.
 */
const styles = StyleSheet.create({
  wheel: {
    height: ROW_HEIGHT + 2 * WHEEL_MARGIN,
    flexDirection: 'row',
    justifyContent: 'center',
    borderRadius: radius.card,
    overflow: 'hidden',
  },
  band: {
    ...across,
    top: WHEEL_MARGIN,
    height: ROW_HEIGHT,
    marginHorizontal: spacing.sm,
    borderWidth: 1.5,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  colon: { fontSize: 24, lineHeight: 28, fontFamily: fontFamily.displaySemi },
  fade: { ...across, height: WHEEL_MARGIN },
  top: { top: 0 },
  bottom: { bottom: 0 },
});
