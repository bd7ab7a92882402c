/*
 * Shows when an event ends and lets the user change that by length or by end time. The parent
 * stores only a duration; the end is computed from it on each render, so it moves along with the
 * start. The row opens the list of durations, whose last option switches to the time sheet, where
 * a picked end is turned back into minutes.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ClockIcon } from '@/design/icons';
import {
  DEFAULT_DURATION_MIN,
  DURATION_PRESETS_MIN,
  durationChipLabel,
  durationLabel,
  endLabel,
  endOfDuration,
  pickedEndDuration,
} from '@/time/recordForm/durations';
import type { WallTime } from '@/time/recordForm/wallTime';
import type { WallDate } from '@/time/wallDate';
import { capitalize } from '@/ui/capitalize';
import { Sheet } from '@/ui/sheet/Sheet';
import { FieldRow } from '../pieces/FieldRow';
import { SheetOption } from '../pieces/SheetOption';
import { TimeSheet } from './TimeSheet';

type Props = {
  day: WallDate;
  time: WallTime;
  timeZone: string;
  /**
   * Null means that no end has been set, which differs from the default duration: no option is
   * ticked then.
   */
  durationMin: number | null;
  onChange: (minutes: number) => void;
};

/** «До 15:30 · 1,5 ч», and the two sheets that change it. */
export function DurationLine({ day, time, timeZone, durationMin, onChange }: Props) {
  // One state for both sheets, so opening the second closes the first.
  const [open, setOpen] = useState<'durations' | 'end' | null>(null);
  const close = () => setOpen(null);

  const anchor = { day, timeZone };
  // Without a duration, the default one still yields an end, which serves merely as the opening
  // time of the end sheet and is not shown in the row.
  const end = endOfDuration(time, durationMin ?? DEFAULT_DURATION_MIN, anchor);
  const current = durationMin === null ? null : { durationMin, end };
  // True for a duration that matches no preset. If 100 is not among them, a start at 14:00 ticks
  // the last option, with an end of 15:40 beside it.
  const isOwn = current !== null && !DURATION_PRESETS_MIN.some((it) => it === durationMin);
  const text = current
    ? `${capitalize(endLabel(end))} · ${durationChipLabel(current.durationMin)}`
    : 'Без времени окончания';

  return (
    <>
      <FieldRow
        icon={(color) => <ClockIcon size={18} color={color} />}
        text={text}
        muted={!current}
        accessibilityLabel={`Окончание: ${text}`}
        onPress={() => setOpen('durations')}
      />
      <Sheet visible={open === 'durations'} title="Сколько длится" onClose={close}>
        <View>
          {DURATION_PRESETS_MIN.map((minutes) => (
            <SheetOption
              key={minutes}
              label={durationLabel(minutes)}
              detail={endLabel(endOfDuration(time, minutes, anchor))}
              selected={minutes === durationMin}
              onPress={() => {
                // A preset is reported and the sheet closed in one press; there is no separate
                // confirmation.
                onChange(minutes);
                close();
              }}
            />
          ))}
          <SheetOption
            label="До своего времени…"
            detail={isOwn ? endLabel(end) : undefined}
            selected={isOwn}
            onPress={() => setOpen('end')}
          />
        </View>
      </Sheet>
      <TimeSheet
        visible={open === 'end'}
        title="До скольки"
        initial={end.time}
        quickTimes={null}
        clearLabel={null}
        onPick={(picked) => picked && onChange(pickedEndDuration(time, picked, current, anchor))}
        onClose={close}
      />
    </>
  );
}
