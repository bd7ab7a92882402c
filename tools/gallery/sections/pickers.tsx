/*
 * Shows the time sheet, the day-and-time sheet and the time field, each with its own state and its
 * result printed or edited in place. The two sheets stay mounted and are opened by a `visible`
 * flag, which their `onClose` turns off. The last sample puts the field on a night with a missing
 * hour, where wall time and elapsed time part ways.
 */
import { useState } from 'react';
import { timeLabel, type WallTime } from '@/time/recordForm/wallTime';
import { dayKey } from '@/time/wallDate';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { TimeField } from '@/ui/recordForm';
import { TimeSheet } from '@/ui/recordForm/time/TimeSheet';
import { type When, WhenSheet } from '@/ui/recordForm/when/WhenSheet';
import { members } from '../bigFamily';
import { Sample } from '../Sample';

export const title = 'День и время';

export default function Pickers() {
  return (
    <>
      <Time />
      <DayAndTime />
      <SpringNight />
    </>
  );
}

function Time() {
  const [visible, setVisible] = useState(false);
  // The minute is off the five-minute marks, so the sheet has to open on an uneven time. `null` is
  // allowed and is printed as a word.
  const [time, setTime] = useState<WallTime | null>({ hour: 7, minute: 23 });
  return (
    <Sample name="TimeSheet">
      <Button variant="soft" title="Выбрать время" onPress={() => setVisible(true)} />
      <ThemedText testID="time">{time ? timeLabel(time) : 'нет'}</ThemedText>
      <TimeSheet
        visible={visible}
        initial={time}
        onPick={setTime}
        onClose={() => setVisible(false)}
      />
    </Sample>
  );
}

/**
 * Each half may be missing on its own, so a day without a time still shows the day.
 */
const whenText = ({ date, time }: When) =>
  `${date ? dayKey(date) : 'нет'}, ${time ? timeLabel(time) : 'нет'}`;

function DayAndTime() {
  const [visible, setVisible] = useState(false);
  // Follows each change inside the sheet and is passed back to it as its value.
  const [when, setWhen] = useState<When>({ date: null, time: null });
  // Takes only what `onDone` hands over, so the printed text doesn't move while the sheet is being
  // edited.
  const [chosen, setChosen] = useState(when);
  return (
    <Sample name="WhenSheet">
      <Button variant="soft" title="Выбрать срок" onPress={() => setVisible(true)} />
      <ThemedText testID="when">{whenText(chosen)}</ThemedText>
      <WhenSheet
        {...when}
        visible={visible}
        timeZone="Europe/Moscow"
        optional
        onChange={setWhen}
        onDone={setChosen}
        onClose={() => setVisible(false)}
      />
    </Sample>
  );
}

/**
 * Starts at 1:30 with an hour's length. The clock skips from 2:00 to 3:00, so sixty minutes later
 * it reads 3:30, not 2:30. Months count from one here.
 */
function SpringNight() {
  const [time, setTime] = useState<WallTime | null>({ hour: 1, minute: 30 });
  const [durationMin, setDuration] = useState(60);
  return (
    <Sample name="Берлин, ночь, в которую часы переводят с 2:00 на 3:00">
      <TimeField
        day={{ year: 2027, month: 3, day: 28 }}
        timeZone="Europe/Berlin"
        time={time}
        durationMin={durationMin}
        isTask={false}
        participantIds={[]}
        members={members}
        entries={[]}
        onChange={setTime}
        onDuration={setDuration}
      />
    </Sample>
  );
}
