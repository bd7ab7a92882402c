import { type Ref, useState } from 'react';
import type { ViewInstance } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { clashOf, eventWindow } from '@/time/recordForm/busy';
import { DEFAULT_DURATION_MIN } from '@/time/recordForm/durations';
import { isSameTime, shortTimeLabel, type WallTime } from '@/time/recordForm/wallTime';
import type { WallDate } from '@/time/wallDate';
import { say } from '@/ui/spoken/say';
import { SELECTED_MS, useReadFirst } from '@/ui/spoken/useReadFirst';
import type { FormMembers } from '../members';
import { ChipRow, ChoiceChip } from '../pieces/ChoiceChip';
import { Unfolded } from '../pieces/FieldScroll';
import { FieldSection } from '../pieces/FieldSection';
import { TimeWheel } from '../wheel/TimeWheel';
import { ClashNote } from './ClashNote';
import { DurationLine } from './DurationLine';

const USUAL_TIMES = [9, 13, 18].map((hour) => ({ hour, minute: 0 }));
const NOON = { hour: 12, minute: 0 };

type Props = {
  day: WallDate;
  time: WallTime | null;
  durationMin: number | null;
  isTask: boolean;
  participantIds: readonly string[];
  members: FormMembers;
  entries: readonly CalendarEntry[];
  timeZone: string;
  /** The record that is being edited: it can't clash with itself. */
  ignoreId?: string;
  /** Also called while the wheel turns, so that the time counts whatever is pressed next. */
  onChange: (time: WallTime | null) => void;
  /** For a form that sends each change: if set, `onChange` waits until the wheel has stopped. */
  onPass?: (time: WallTime) => void;
  /** If set, an event shows its end. */
  onDuration?: (minutes: number) => void;
};

export function TimeField(props: Props) {
  const { day, time, durationMin, isTask, members, timeZone, onChange, onPass, onDuration } = props;
  const [isWheelOpen, setWheelOpen] = useState(false);
  const isOwnTime = time !== null && !USUAL_TIMES.some((usual) => isSameTime(usual, time));
  const clash = findClash(props);
  // Resolving a clash removes the button that was pressed.
  const [shifts, setShifts] = useState(0);
  const chosen = useReadFirst<ViewInstance>(shifts > 0 ? `${shifts}` : null);
  const hours = useReadFirst<ViewInstance>(isWheelOpen && time ? 'wheel' : null, SELECTED_MS);

  const pick = (picked: WallTime | null) => {
    setWheelOpen(false);
    onChange(picked);
  };
  const shift = (free: WallTime) => {
    setShifts(shifts + 1);
    pick(free);
  };
  const toggleWheel = () => {
    if (!time) onChange(NOON);
    else if (isWheelOpen) say('Свёрнуто');
    // The time may have been cleared from outside while the wheel was open.
    setWheelOpen(!time || !isWheelOpen);
  };

  return (
    <FieldSection label="Время">
      <ChipRow>
        {USUAL_TIMES.map((usual) => (
          <ChoiceChip
            key={usual.hour}
            ref={isSameTime(usual, time) ? chosen : undefined}
            paper
            share={1}
            label={shortTimeLabel(usual)}
            selected={isSameTime(usual, time)}
            onPress={() => pick(usual)}
          />
        ))}
        <ChoiceChip
          ref={isOwnTime ? chosen : undefined}
          paper
          share={1}
          expanded={isWheelOpen && time !== null}
          label={isOwnTime ? shortTimeLabel(time) : 'Своё…'}
          selected={isOwnTime || (isWheelOpen && time !== null)}
          onPress={toggleWheel}
        />
        <ChoiceChip
          paper
          share={1.5}
          label={isTask ? 'Без времени' : 'Весь день'}
          selected={time === null}
          onPress={() => pick(null)}
        />
      </ChipRow>
      {isWheelOpen && time && (
        <Unfolded>
          {onPass ? (
            <TimeWheel hoursView={hours} value={time} onChange={onChange} onPass={onPass} />
          ) : (
            <PassingWheel hoursView={hours} time={time} onChange={onChange} />
          )}
        </Unfolded>
      )}
      {clash && <ClashNote clash={clash} members={members} onShift={shift} />}
      {!isTask && time && onDuration && (
        <DurationLine
          day={day}
          time={time}
          timeZone={timeZone}
          durationMin={durationMin}
          onChange={onDuration}
        />
      )}
    </FieldSection>
  );
}

type WheelProps = {
  hoursView: Ref<ViewInstance>;
  time: WallTime;
  onChange: (time: WallTime) => void;
};

function PassingWheel({ hoursView, time, onChange }: WheelProps) {
  // A gliding wheel would stop if it got back the time that it has just reported. Until it rests,
  // it is given the time at which it started.
  const [stood, setStood] = useState<WallTime | null>(null);
  return (
    <TimeWheel
      hoursView={hoursView}
      value={stood ?? time}
      onPass={(passing) => {
        setStood(isSameTime(passing, stood) ? null : (stood ?? time));
        onChange(passing);
      }}
      onChange={(rested) => {
        setStood(null);
        onChange(rested);
      }}
    />
  );
}

function findClash(field: Props) {
  const { day, time, durationMin, participantIds, timeZone } = field;
  if (field.isTask || !time || participantIds.length === 0) return null;
  return clashOf({
    window: eventWindow(day, time, durationMin ?? DEFAULT_DURATION_MIN, timeZone),
    participantIds: new Set(participantIds),
    entries: field.entries.filter(({ id }) => id !== field.ignoreId),
    timeZone,
  });
}
