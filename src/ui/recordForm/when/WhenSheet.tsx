import { type Ref, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { formDayLabel } from '@/time/eventForm';
import { QUICK_TIMES, timeLabel, type WallTime } from '@/time/recordForm/wallTime';
import { useMinute } from '@/time/useNow';
import { dayKey, type Month, type WallDate, wallOfInstant } from '@/time/wallDate';
import { haptics } from '@/ui/primitives/haptics';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { DOUBLE_TAP_MS, SLOW_DOUBLE_TAP_MS, useOneTap } from '@/ui/useOneTap';
import { SheetActions } from '../pieces/SheetActions';
import { QuickTimes } from '../time/QuickTimes';
import { TimeWheel, type TimeWheelHandle } from '../wheel/TimeWheel';
import { DateStep } from './DateStep';
import { StepTiles, type WhenStep } from './StepTiles';
import { stepFade } from './stepFade';

/** Long enough to see which day was hit. */
const TO_TIME_STEP_MS = 220;

export type When = { date: WallDate | null; time: WallTime | null };

type Props = When & {
  visible: boolean;
  timeZone: string;
  /** Offers «Без срока». */
  optional?: boolean;
  initialStep?: WhenStep;
  /** Only a month of days: a pick closes it. */
  dateOnly?: { title: string; minDate: WallDate };
  onChange: (when: When) => void;
  /** Every way out, with the last word. */
  onClose: (when: When) => void;
};

export function WhenSheet({ initialStep = 'date', ...props }: Props) {
  const { visible, timeZone, date, time, dateOnly, onChange, onClose } = props;
  const { key } = useSheetBody(visible && initialStep);
  const wheel = useRef<TimeWheelHandle>(null);

  const leaveWith = (when: When) => {
    onChange(when);
    onClose(when);
  };
  const leave = () => {
    const passing = wheel.current?.passingTime();
    if (!passing) return onClose({ date, time });
    leaveWith({ date: date ?? wallOfInstant(Date.now(), { timeZone }), time: passing });
  };

  return (
    <Sheet visible={visible} title={dateOnly?.title ?? 'Когда'} onClose={leave}>
      <Steps
        key={key}
        {...props}
        initialStep={dateOnly ? 'date' : initialStep}
        wheel={wheel}
        leave={leave}
        leaveWith={leaveWith}
      />
    </Sheet>
  );
}

type PickTime = (time: WallTime) => void;

type StepsProps = Props & {
  initialStep: WhenStep;
  wheel: Ref<TimeWheelHandle>;
  leave: () => void;
  leaveWith: (when: When) => void;
};

function Steps({ wheel, ...props }: StepsProps) {
  const { visible, timeZone, date, time, optional, dateOnly, onChange, leave, leaveWith } = props;
  const today = wallOfInstant(useMinute(), { timeZone });
  const [month, setMonth] = useShownMonth(date ?? today);
  const { step, isLedOn, goTo, goToTimeSoon } = useStep(props.initialStep);

  const pickDay = (day: WallDate) => {
    haptics.selection();
    if (dateOnly) {
      if (dayKey(day) >= dayKey(dateOnly.minDate)) leaveWith({ date: day, time });
      return;
    }
    onChange({ date: day, time });
    if (!time) goToTimeSoon();
  };
  const pickTime = (picked: WallTime) => {
    // The wheel may still come to rest while the sheet slides away.
    if (visible) onChange({ date: date ?? today, time: picked });
  };

  const clear =
    step === 'date'
      ? optional && date && { label: 'Без срока', when: { date: null, time: null } }
      : time && { label: 'Без времени', when: { date, time: null } };

  return (
    <View style={styles.column}>
      {!dateOnly && (
        <StepTiles
          step={step}
          date={date ? formDayLabel(date, today) : 'Не выбрана'}
          time={time ? timeLabel(time) : 'Не указано'}
          onStep={goTo}
        />
      )}
      <Animated.View key={step} entering={stepFade()} style={styles.column}>
        {step === 'date' ? (
          <DateStep
            date={date}
            today={today}
            month={month}
            hasQuickDays={!dateOnly}
            onMonth={setMonth}
            onPick={pickDay}
          />
        ) : (
          <>
            <RestingTimes isLedOn={isLedOn} selected={time} onPick={pickTime} />
            <TimeWheel ref={wheel} value={time ?? QUICK_TIMES[0]} onChange={pickTime} />
          </>
        )}
      </Animated.View>
      {!dateOnly && (
        <SheetActions
          clearLabel={clear ? clear.label : null}
          onClear={() => clear && leaveWith(clear.when)}
          onDone={leave}
        />
      )}
    </View>
  );
}

type TimesProps = { isLedOn: boolean; selected: WallTime | null; onPick: PickTime };

/** They appear where the quick days were, perhaps under a finger that is still tapping one. */
function RestingTimes({ isLedOn, selected, onPick }: TimesProps) {
  const { tapStyle } = useOneTap(isLedOn ? SLOW_DOUBLE_TAP_MS : DOUBLE_TAP_MS);
  return (
    <View style={tapStyle}>
      <QuickTimes
        times={QUICK_TIMES}
        selected={selected}
        onPick={(picked) => {
          haptics.selection();
          onPick(picked);
        }}
      />
    </View>
  );
}

/** The arrows leaf through the months; a date in another month brings the grid to it. */
function useShownMonth({ year, month }: Month) {
  const [home, setHome] = useState({ year, month });
  const [shown, setShown] = useState<Month>(home);
  if (home.year !== year || home.month !== month) {
    setHome({ year, month });
    setShown({ year, month });
  }
  return [shown, setShown] as const;
}

function useStep(first: WhenStep) {
  const [{ step, isLedOn }, setStep] = useState({ step: first, isLedOn: false });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const goTo = (step: WhenStep) => setStep({ step, isLedOn: false });
  const goToTimeSoon = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setStep({ step: 'time', isLedOn: true }), TO_TIME_STEP_MS);
  };
  return {
    step,
    /** Nobody tapped «Время»: the sheet went there by itself. */
    isLedOn,
    goTo,
    goToTimeSoon,
  };
}

const styles = StyleSheet.create({ column: { gap: 12 } });
