/*
 * Shows the repeat rule as one form row and edits it in two sheets, one for the kind of repeat and
 * its end, the other for a custom last day. Choices aren't stored here: a tap calls the parent,
 * and the props that come back decide the label, the selected options and the end. That end is
 * counted from the first repeat day, and the row, the list and the date sheet share the one value.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { RepeatIcon } from '@/design/icons';
import { dateChipLabel } from '@/time/recordForm/dayLabels';
import {
  addMonthsWall,
  firstRepeatDay,
  REPEAT_CHOICES,
  REPEAT_ENDS_MONTHS,
  repeatDays,
  repeatKind,
  repeatLabel,
  repeatUntil,
} from '@/time/recordForm/repeats';
import { dayKey, type WallDate } from '@/time/wallDate';
import { Button } from '@/ui/primitives/Button';
import { Sheet } from '@/ui/sheet/Sheet';
import { FieldRow } from './pieces/FieldRow';
import { FieldSection } from './pieces/FieldSection';
import { SheetOption } from './pieces/SheetOption';
import { WhenSheet } from './when/WhenSheet';

type Props = {
  /**
   * With null there is no end to show, so the list of last days disappears.
   */
  weekdays: readonly number[] | null;
  /** The record's day; today for a task without one. */
  day: WallDate;
  timeZone: string;
  months: number;
  /** A custom last day. It overrides `months`, so the parent clears it in `onMonths`. */
  until: WallDate | null;
  /** The series is saved and its end stays as it is, even if this one day is moved past it. */
  untilHolds?: boolean;
  onWeekdays: (weekdays: number[] | null) => void;
  onMonths?: (months: number) => void;
  /**
   * Gets a real day only: a null date from the sheet is dropped before the call.
   */
  onUntil?: (day: WallDate) => void;
  /** A task repeats until somebody stops it. */
  openEnded?: boolean;
};

const untilLabel = (day: WallDate) => `до ${dateChipLabel(day, true)}`;

export function RepeatField({
  weekdays,
  day,
  timeZone,
  months,
  until,
  untilHolds = false,
  onWeekdays,
  onMonths,
  onUntil,
  openEnded = false,
}: Props) {
  // One state for both sheets, so they are never open together. The custom date option swaps the
  // first for the second, and closing the second leads back to the form.
  const [open, setOpen] = useState<'repeat' | 'end' | null>(null);
  const close = () => setOpen(null);

  const kind = repeatKind(weekdays, day);
  const first = weekdays ? firstRepeatDay(day, weekdays) : day;
  // A held end skips `repeatUntil` and is shown as it came. If this gives null, `months` decides
  // on the next line.
  const ownEnd = untilHolds ? until : repeatUntil(until, first);
  const end = ownEnd ?? addMonthsWall(first, months);
  const ends = REPEAT_ENDS_MONTHS.map((length) => ({ length, last: addMonthsWall(first, length) }));
  // Compared by key, because two objects for the same day are not equal with `===`.
  const isEnd = (last: WallDate) => dayKey(last) === dayKey(end);
  // A custom day that falls on one of the listed ends selects that option, and the last one offers
  // a custom date again.
  const isListed = ends.some(({ last }) => isEnd(last));
  const hasEnd = weekdays !== null && !openEnded;
  const label = repeatLabel(weekdays, day);
  const text = hasEnd ? `${label} · ${untilLabel(end)}` : label;

  return (
    <>
      <FieldRow
        icon={(color) => <RepeatIcon size={18} color={color} />}
        text={text}
        muted={kind === 'none'}
        accessibilityLabel={`Повтор: ${text}`}
        onPress={() => setOpen('repeat')}
      />
      <Sheet visible={open === 'repeat'} title="Повтор" onClose={close}>
        <View>
          {REPEAT_CHOICES.map((choice) => (
            <SheetOption
              key={choice}
              label={repeatLabel(repeatDays(choice, null, day), day)}
              selected={choice === kind}
              onPress={() => {
                onWeekdays(repeatDays(choice, null, day));
                // Any other choice leaves the sheet open, so that the end can be set below it.
                if (choice === 'none') close();
              }}
            />
          ))}
          {kind === 'custom' && <SheetOption label={label} selected />}
        </View>
        {hasEnd && (
          <FieldSection label="ДО КАКОГО ДНЯ">
            <View>
              {ends.map(({ length, last }) => (
                <SheetOption
                  key={length}
                  label={untilLabel(last)}
                  selected={isEnd(last)}
                  onPress={() => onMonths?.(length)}
                />
              ))}
              <SheetOption
                label={isListed ? 'Своя дата…' : untilLabel(end)}
                selected={!isListed}
                onPress={() => setOpen('end')}
              />
            </View>
          </FieldSection>
        )}
        <Button title="Готово" onPress={close} />
      </Sheet>
      <WhenSheet
        visible={open === 'end'}
        timeZone={timeZone}
        date={end}
        time={null}
        dateOnly={{ title: 'Последний день повтора', minDate: first }}
        onChange={({ date }) => date && onUntil?.(date)}
        onClose={close}
      />
    </>
  );
}
