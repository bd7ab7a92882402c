/*
 * Shows a sheet in which a time is chosen by chip or by wheel. The wheel changes a draft kept in
 * state here, and the caller hears of it when Done is pressed; a chip or the clear button goes
 * straight to `onPick` and closes the sheet. When the sheet's key changes, the draft takes
 * `initial` again and the wheel is mounted anew. An optional limit blocks Done and shows its hint
 * while it refuses the draft.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { text } from '@/design';
import { QUICK_TIMES, timeLabel, type WallTime } from '@/time/recordForm/wallTime';
import { SheetCaption } from '@/ui/sheet/kit/SheetCaption';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { SheetActions } from '../pieces/SheetActions';
import { TimeWheel, type TimeWheelHandle } from '../wheel/TimeWheel';
import { QuickTimes } from './QuickTimes';

export type TimeLimit = { allows: (time: WallTime) => boolean; hint: string };

type Props = {
  visible: boolean;
  title?: string;
  /** If null, the wheel stays where it was left. */
  initial: WallTime | null;
  /**
   * Left out, this becomes `QUICK_TIMES`; null removes the chips.
   */
  quickTimes?: readonly WallTime[] | null;
  clearLabel?: string | null;
  limit?: TimeLimit | null;
  /** Also called right after every `onPick`. */
  onClose: () => void;
  onPick: (time: WallTime | null) => void;
};

export function TimeSheet({
  visible,
  title = 'Время',
  initial,
  quickTimes = QUICK_TIMES,
  clearLabel = 'Без времени',
  limit = null,
  onClose,
  onPick,
}: Props) {
  const wheel = useRef<TimeWheelHandle>(null);
  const [time, setTime] = useState<WallTime>(initial ?? QUICK_TIMES[0]);

  // Compared as text: parents pass a new `initial` object with every render.
  const { key } = useSheetBody(visible && (initial ? timeLabel(initial) : true));
  const [setFor, markSet] = useState(key);
  // Setting state during render makes React run this component again before it renders the
  // children, so the new wheel mounts with the new draft.
  if (key !== setFor) {
    markSet(key);
    if (initial) setTime(initial);
  }

  const pick = (picked: WallTime | null) => {
    onPick(picked);
    onClose();
  };
  const confirm = () => {
    // A wheel that still glides has not called `onChange` yet. With a draft of 9:00 and 11:30 in
    // the middle, Done takes 11:30. If the limit refuses that, it still becomes the draft, so the
    // sheet stays open with the hint showing.
    const shown = wheel.current?.passingTime() ?? time;
    setTime(shown);
    if (!limit || limit.allows(shown)) pick(shown);
  };

  const isRefused = limit !== null && !limit.allows(time);
  return (
    <Sheet visible={visible} title={title} onClose={onClose}>
      {quickTimes && (
        <QuickTimes times={quickTimes} selected={time} allows={limit?.allows} onPick={pick} />
      )}
      <TimeWheel key={key} ref={wheel} value={time} onChange={setTime} />
      {limit && <Hint text={isRefused ? limit.hint : null} />}
      <SheetActions
        clearLabel={clearLabel}
        onClear={() => pick(null)}
        canBeDone={!isRefused}
        onDone={confirm}
      />
    </Sheet>
  );
}

function Hint({ text: hint }: { text: string | null }) {
  return (
    <View {...useSpoken(hint)} style={styles.hint}>
      {hint && <SheetCaption>{hint}</SheetCaption>}
    </View>
  );
}

const styles = StyleSheet.create({
  // Reserves the hint's line, which would otherwise move the wheel under the finger that turns it.
  hint: { minHeight: text.subhead.lineHeight, marginVertical: -6 },
});
