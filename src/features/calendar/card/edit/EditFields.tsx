/*
 * Draws the fields of the edit form and reports changes upward through `onEdit` as partial edits.
 * It keeps no draft of its own: `draftOf` lays the edits over the stored record at render, so a
 * field shows the record's value until the person changes it. Some fields send their value as it
 * is, while people, note and day go through helpers of `editDraft`, because one change there can
 * set several keys. `WhenFields` covers day, time and repeat, and loads the entries that the time
 * field gets for its clash check.
 */
import { useState } from 'react';
import { useCalendarEvents } from '@/data/records/calendar';
import { dayRange, wallOfInstant } from '@/time/wallDate';
import {
  DayField,
  DetailsField,
  PeopleField,
  RepeatField,
  RewardField,
  TimeField,
  useFamilyWindow,
} from '@/ui/recordForm';
import type { FormMembers } from '@/ui/recordForm/members';
import { CARD_GUTTER } from '../CardShell';
import {
  dayPicked,
  draftOf,
  type Editing,
  type Edits,
  mayRepeat,
  mayReward,
  noteTyped,
  personToggled,
  remindersOf,
  selfIdOf,
} from './editDraft';
import { keepsRepeat } from './repeatChange';

type Props = { editing: Editing; members: FormMembers; onEdit: (change: Edits) => void };

export function EditFields({ editing, members, onEdit }: Props) {
  const { entry } = editing;
  const draft = draftOf(editing);
  const { date, time } = draft;
  const isTask = entry.recordType === 'TASK';
  // Worked out from the edited day and time, so moving the record also changes which reminders are
  // shown. `startsAt` is empty while no time is set, even if there is a day.
  const { startsAt, shown: reminders } = remindersOf(editing);

  return (
    <>
      <WhenFields editing={editing} members={members} onEdit={onEdit} />
      <PeopleField
        label={isTask ? 'КТО ДЕЛАЕТ' : 'КТО'}
        isTask={isTask}
        members={members}
        selected={draft.participantIds}
        onlyMine={draft.onlyMine}
        selfId={selfIdOf(editing)}
        onToggle={(memberId) => onEdit(personToggled(editing, memberId))}
      />
      {mayReward(editing) && !entry.completedAt && (
        <RewardField value={draft.reward} onChange={(reward) => onEdit({ reward })} />
      )}
      <DetailsField
        isTask={isTask}
        location={draft.location}
        note={draft.description}
        reminders={reminders}
        remindersInherited={false}
        time={time}
        dated={date !== null}
        startsAt={startsAt}
        onLocation={(location) => onEdit({ location })}
        onNote={(description) => onEdit(noteTyped(editing, description))}
        onReminders={(reminderOffsetsMin, cause) => {
          // A change with another cause is not the person's choice. Storing it would count as a
          // pick in `remindersOf`, which could then refit the reminders that get saved.
          if (cause === 'picked') onEdit({ reminderOffsetsMin });
        }}
      />
    </>
  );
}

function WhenFields({ editing, members, onEdit }: Props) {
  const { entry, timeZone } = editing;
  // A separate variable, so that the day field doesn't re-render while the time wheel turns.
  const chosenRepeat = editing.edits.weekdays;
  // `weekdays` is the stored repeat with the edits over it, while `chosenRepeat` stays undefined
  // until the repeat is changed in this form. `dayPicked` needs the latter: a stored weekly repeat
  // must keep its weekday when only the day moves.
  const { date, time, durationMin, participantIds, weekdays, months, until } = draftOf(editing);
  const isTask = entry.recordType === 'TASK';
  // Taken once on mount, so that `today` doesn't change under the person's hands when midnight
  // passes.
  const [today] = useState(() => wallOfInstant(Date.now(), { timeZone }));
  const twoWeeks = useFamilyWindow(today, timeZone);
  // Hooks can't be skipped, so without a day the range of today is loaded, although the time field
  // is hidden then.
  const { from, to } = dayRange(date ?? today, { timeZone });
  const { data: thatDay } = useCalendarEvents(from, to);

  return (
    <>
      <DayField
        day={date}
        today={today}
        timeZone={timeZone}
        members={members}
        entries={twoWeeks}
        optional={entry.startsAt === null}
        gutter={CARD_GUTTER}
        onChange={(day) => onEdit(dayPicked(chosenRepeat, day, date ?? today))}
      />
      {date && (
        <TimeField
          day={date}
          time={time}
          durationMin={durationMin}
          isTask={isTask}
          participantIds={participantIds}
          members={members}
          // Until the day has loaded, the cached weeks are checked, so that clashes show early.
          entries={thatDay ?? twoWeeks}
          timeZone={timeZone}
          ignoreId={entry.id}
          onChange={(picked) => onEdit({ time: picked })}
          onDuration={(minutes) => onEdit({ durationMin: minutes })}
        />
      )}
      {mayRepeat(editing) && (
        <RepeatField
          openEnded={isTask}
          weekdays={weekdays}
          day={date ?? today}
          timeZone={timeZone}
          months={months}
          until={until}
          untilHolds={keepsRepeat(editing)}
          onWeekdays={(days) => onEdit({ weekdays: days })}
          onMonths={(count) => onEdit({ months: count, until: null })}
          onUntil={(day) => onEdit({ until: day })}
        />
      )}
    </>
  );
}
