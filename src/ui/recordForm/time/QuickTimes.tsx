/*
 * Maps a list of times to a rail of chips, ticking the one equal to `selected`; with null none is
 * meant to be ticked.
 */
import { isSameTime, timeLabel, type WallTime } from '@/time/recordForm/wallTime';
import { ChoiceRail } from '@/ui/sheet/ChoiceChip';

type Props = {
  times: readonly WallTime[];
  selected: WallTime | null;
  /**
   * If omitted, no chip is disabled. A refused time stays visible but can't be pressed.
   */
  allows?: (time: WallTime) => boolean;
  onPick: (time: WallTime) => void;
};

export function QuickTimes({ times, selected, allows, onPick }: Props) {
  return (
    <ChoiceRail
      choices={times.map((time) => ({
        label: timeLabel(time),
        selected: isSameTime(time, selected),
        disabled: allows && !allows(time),
        onPress: () => onPick(time),
      }))}
    />
  );
}
