/*
 * Lets a person choose a date and then a time in one sheet, or just a day with `dateOnly`. The
 * caller holds both values: each choice goes out through `onChange` at once and comes back as
 * props, while the shown step and month live in `Steps`. Done, the clear button and a `dateOnly`
 * day also call `onDone` and then `onClose`. Done sits outside the wheel, so it asks the wheel
 * through a ref for a time that has not been reported yet.
 */
import { type Ref, useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import Animated from 'react-native-reanimated';
import { formDayLabel } from '@/time/eventForm';
import { QUICK_TIMES, timeLabel, type WallTime } from '@/time/recordForm/wallTime';
import { useMinute } from '@/time/useNow';
import { dayKey, type Month, type WallDate, wallOfInstant } from '@/time/wallDate';
import { haptics } from '@/ui/primitives/haptics';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { SheetActions } from '../pieces/SheetActions';
import { QuickTimes } from '../time/QuickTimes';
import { TimeWheel, type TimeWheelHandle } from '../wheel/TimeWheel';
import { DateStep } from './DateStep';
import { StepTiles, type WhenStep } from './StepTiles';
import { stepFade } from './stepFade';

/** Long enough to see which day was pressed. */
const TO_TIME_STEP_MS = 220;

export type When = { date: WallDate | null; time: WallTime | null };

type Props = When & {
  visible: boolean;
  timeZone: string;
  /** Offers «Без срока». */
  optional?: boolean;
  /**
   * Has no effect on the shown step with `dateOnly`, which starts at the days.
   */
  initialStep?: WhenStep;
  /** Shows only a month of days, and closes once a day is chosen. */
  dateOnly?: { title: string; minDate: WallDate };
  /**
   * Called while the sheet is still open, so closing it without Done does not take the choice
   * back.
   */
  onChange: (when: When) => void;
  /** Called when a button confirms the choice. Merely closing the sheet confirms nothing. */
  onDone?: (when: When) => void;
  /** Called however the sheet closes, after `onDone`. */
  onClose: () => void;
};

export function WhenSheet({ initialStep = 'date', ...props }: Props) {
  const { visible, timeZone, date, time, dateOnly, onChange, onDone, onClose } = props;
  // A new key mounts `Steps` again, which resets its step and month and cancels a pending move to
  // the time.
  const { key } = useSheetBody(visible && initialStep);
  const wheel = useRef<TimeWheelHandle>(null);

  const finish = (when: When) => {
    onDone?.(when);
    onClose();
  };
  // `onChange` comes first, so the caller has the new values before it hears that they are
  // confirmed.
  const finishWith = (when: When) => {
    onChange(when);
    finish(when);
  };
  // On the date step no wheel is mounted, and a wheel at rest answers null; both cases confirm the
  // props as they are. A wheel that nobody has turned also rests, so a missing time stays missing.
  const confirm = () => {
    const passing = wheel.current?.passingTime();
    if (!passing) return finish({ date, time });
    // If the wheel glides past 11:30 and no date is chosen, this confirms today at 11:30. Today is
    // that of `timeZone`, which may differ from the device's.
    finishWith({ date: date ?? wallOfInstant(Date.now(), { timeZone }), time: passing });
  };

  return (
    <Sheet visible={visible} title={dateOnly?.title ?? 'Когда'} onClose={onClose}>
      <Steps
        key={key}
        {...props}
        initialStep={dateOnly ? 'date' : initialStep}
        wheel={wheel}
        confirm={confirm}
        finishWith={finishWith}
      />
    </Sheet>
  );
}

type StepsProps = Props & {
  initialStep: WhenStep;
  wheel: Ref<TimeWheelHandle>;
  confirm: () => void;
  finishWith: (when: When) => void;
};

function Steps({ wheel, ...props }: StepsProps) {
  const { visible, timeZone, date, time, optional, dateOnly, onChange, finishWith } = props;
  const today = wallOfInstant(useMinute(), { timeZone });
  const [month, setMonth] = useShownMonth(date ?? today);
  const { step, hasMovedOn, goTo, goToTimeSoon } = useStep(props.initialStep);
  // The pressed day has disappeared with its step.
  const timeTile = useReadFirst<ViewInstance>(hasMovedOn ? 'time' : null);

  const pickDay = (day: WallDate) => {
    haptics.selection();
    if (dateOnly) {
      // Relies on day keys sorting in the order of the calendar. `minDate` itself is allowed; a
      // press on an earlier day leaves the sheet open and unchanged.
      if (dayKey(day) >= dayKey(dateOnly.minDate)) finishWith({ date: day, time });
      return;
    }
    onChange({ date: day, time });
    // With a time already chosen there is nothing left to ask, so the sheet stays on the days.
    if (!time) goToTimeSoon();
  };
  const pickTime = (picked: WallTime) => {
    // The wheel may still come to rest while the sheet is closing.
    if (visible) onChange({ date: date ?? today, time: picked });
  };

  // Clearing the date takes the time with it, since a time needs a day; clearing the time keeps
  // the date. With nothing to clear the value is falsy and the button gets no label.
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
          timeTile={timeTile}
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
            <QuickTimes
              times={QUICK_TIMES}
              selected={time}
              onPick={(picked) => {
                // Just for the chips: a turned wheel ticks by itself through its motor, and both
                // share `pickTime`.
                haptics.selection();
                pickTime(picked);
              }}
            />
            <TimeWheel ref={wheel} value={time ?? QUICK_TIMES[0]} onChange={pickTime} />
          </>
        )}
      </Animated.View>
      {!dateOnly && (
        <SheetActions
          clearLabel={clear ? clear.label : null}
          onClear={() => clear && finishWith(clear.when)}
          onDone={props.confirm}
        />
      )}
    </View>
  );
}

/** The arrows page through the months; choosing a date in another month shows that month. */
function useShownMonth({ year, month }: Month) {
  // `home` is the month the props last asked for, `shown` the one on display. With a date in
  // March, paging to May changes `shown` alone; choosing a day in May then makes `home` May as
  // well.
  const [home, setHome] = useState({ year, month });
  const [shown, setShown] = useState<Month>(home);
  // Compared by number, because the passed object can be new on every render, and setting state
  // each time would loop.
  if (home.year !== year || home.month !== month) {
    setHome({ year, month });
    setShown({ year, month });
  }
  return [shown, setShown] as const;
}

function useStep(first: WhenStep) {
  const [step, setStep] = useState(first);
  const [hasMovedOn, setMovedOn] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Replacing or closing the steps within the 220 ms must not leave a timer that sets the state of
  // an unmounted component.
  useEffect(() => () => clearTimeout(timer.current), []);

  const goToTimeSoon = () => {
    // A second day pressed quickly starts the wait again, so that its mark is seen for the full
    // time too.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      setStep('time');
      setMovedOn(true);
    }, TO_TIME_STEP_MS);
  };
  const goTo = (next: WhenStep) => {
    setStep(next);
    // A person who pressed a tile is already on it, so the reading position need not be moved
    // there.
    setMovedOn(false);
  };
  return { step, hasMovedOn, goTo, goToTimeSoon };
}

const styles = StyleSheet.create({ column: { gap: 12 } });
