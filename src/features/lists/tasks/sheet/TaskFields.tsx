/*
 * Edits a task's day, time, people, repeat and stars, and saves each choice at once instead of
 * waiting for a button. Day and time go through chooseDue to `onDue`; the other fields build a
 * patch and pass it to `send`. Two values bridge a delay: the time that the wheel is passing,
 * until it settles or the sheet closes, and the chosen repeat, until the record is fetched again.
 */
import { useRef, useState } from 'react';
import type { CalendarEntry, CreateRepeat } from '@/contracts/calendar';
import { useCalendarEntry } from '@/data/records/calendar';
import {
  rewardAvailable,
  rewardOf,
  rewardPatch,
  taskRepeatChange,
} from '@/data/records/taskReward';
import { useSession } from '@/data/session/SessionProvider';
import { DEFAULT_REPEAT_MONTHS } from '@/time/recordForm/repeats';
import { toggledPerson } from '@/time/recordForm/toggledPerson';
import type { WallTime } from '@/time/recordForm/wallTime';
import type { Due } from '@/time/taskLabels';
import { type WallDate, wallOfInstant } from '@/time/wallDate';
import {
  DayField,
  PeopleField,
  RepeatField,
  RewardField,
  TimeField,
  useFamilyWindow,
} from '@/ui/recordForm';
import { useOnChange } from '@/ui/useOnChange';
import type { SectionProps } from '../../ListsSection';
import { type DueChoice, dueChange, dueOf, peopleChange } from '../taskChanges';
import type { TaskCommands } from './useTaskCommands';

type Props = SectionProps &
  Pick<TaskCommands, 'send' | 'isUpdating'> & {
    task: CalendarEntry;
    visible: boolean;
    onDue: (due: Due | null) => void;
  };

/** The fields for the day, the people, the repeat and the stars. */
export function TaskFields(props: Props) {
  const { task, members, now, timeZone, visible, send, isUpdating, onDue } = props;
  const { member: viewer } = useSession();
  // Fixed at the first render, so the window of entries below isn't asked for again each time
  // `now` moves on.
  const [today] = useState(() => wallOfInstant(now, { timeZone }));
  const entries = useFamilyWindow(today, timeZone);
  const { participantIds } = task;
  const due = dueOf(task, timeZone);
  const isPrivate = task.visibility === 'PRIVATE';
  // Decides on both the repeat and the stars. The repeat also needs a task that has stars; 0 is
  // enough, because only null and undefined are ruled out.
  const mayReward = rewardAvailable(viewer, participantIds, members);

  // A ref, because the value changes while the wheel turns and nothing on the screen depends on
  // it.
  const passingTime = useRef<WallTime | null>(null);
  const chooseDue = (choice: DueChoice) => {
    // Cleared before saving, so that closing the sheet later doesn't save an older passing time
    // over this choice.
    passingTime.current = null;
    onDue(dueChange(task, choice, timeZone));
  };
  // If the sheet closes while the wheel is turning, the time in its middle is saved.
  useOnChange(visible, () => {
    // If the task is due at 18:00 and the wheel is passing 18:30 when the sheet closes, 18:30 is
    // saved for the same day. Without a passing time, closing saves nothing.
    if (!visible && passingTime.current) chooseDue({ date: due.date, time: passingTime.current });
  });
  const toggleWho = (memberId: string) => {
    // Nobody can be added to or taken off a private task here.
    if (isPrivate) return;
    void send(peopleChange(task, toggledPerson(participantIds, memberId), viewer, members));
  };

  // Clearing the day clears the time too, since `date && due.time` gives null for a null date. A
  // new day keeps the time. The time field's onChange is ignored once the sheet is hidden: the
  // closing step above has already dealt with a passing time.
  return (
    <>
      <DayField
        optional
        day={due.date}
        today={today}
        timeZone={timeZone}
        members={members}
        entries={entries}
        onChange={(date) => chooseDue({ date, time: date && due.time })}
      />
      {due.date && (
        <TimeField
          isTask
          day={due.date}
          time={due.time}
          durationMin={null}
          participantIds={participantIds}
          members={members}
          entries={entries}
          timeZone={timeZone}
          ignoreId={task.id}
          onChange={(time) => visible && chooseDue({ date: due.date, time })}
          onPass={(time) => {
            // Only remembered: saving here would send a change for each time that the wheel
            // passes.
            passingTime.current = time;
          }}
        />
      )}
      <PeopleField
        isTask
        label="Кто делает"
        members={members}
        selected={participantIds}
        onlyMine={isPrivate}
        selfId={viewer?.id === task.authorId ? task.authorId : null}
        onToggle={toggleWho}
      />
      {mayReward && task.rewardStars != null && (
        <TaskRepeat
          taskId={task.id}
          day={due.date ?? today}
          timeZone={timeZone}
          send={send}
          isUpdating={isUpdating}
        />
      )}
      {mayReward && !task.completedAt && (
        <RewardField
          value={rewardOf(task)}
          onChange={(value) => send(rewardPatch(task, value, { available: true, adult: true }))}
        />
      )}
    </>
  );
}

type RepeatProps = Pick<Props, 'timeZone' | 'send' | 'isUpdating'> & {
  taskId: string;
  day: WallDate;
};

/** Fetches the whole record, because the list doesn't include repeats. */
function TaskRepeat({ taskId, day, timeZone, send, isUpdating }: RepeatProps) {
  const { data: detail, isFetching } = useCalendarEntry(taskId);
  // Until the record is refetched, a second choice is compared with the first.
  const [chosen, setChosen] = useState<CreateRepeat | null>();
  // Dropped only when neither the saving nor the fetching is going on, so the field doesn't flick
  // back to the old repeat in between. Setting state while rendering is allowed here because the
  // condition is false on the next pass.
  if (chosen !== undefined && !isUpdating && !isFetching) setChosen(undefined);

  // This field can't show «the 5th of each month».
  if (!detail || detail.repeat?.cadence) return null;
  // Undefined means no pending choice, and null means that the repeat was removed. With `??`,
  // removing a Monday repeat would show Monday again until the new record arrives.
  const repeat = chosen === undefined ? detail.repeat : chosen;

  const choose = (weekdays: number[] | null) => {
    // Undefined means that there is nothing to change. Null is a real change and is sent.
    const next = taskRepeatChange(repeat, weekdays);
    if (next === undefined) return;
    setChosen(next);
    void send({ repeat: next });
  };

  return (
    <RepeatField
      openEnded
      weekdays={repeat?.weekdays ?? null}
      day={day}
      timeZone={timeZone}
      months={DEFAULT_REPEAT_MONTHS}
      until={null}
      onWeekdays={choose}
    />
  );
}
