/*
 * Edits the draft field by field. Values come from the typed store and changes go back to it as
 * edits, or through separate setters for people and reminders; the fields then show the new draft.
 * The kind and the day decide which fields appear: the time needs a day, the reward needs a task
 * that has one, and repetition follows `canRepeat`. The start computed here is used both to filter
 * the reminders and by the details field.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { MAX_REMINDERS } from '@/time/recordForm/reminderChoices';
import { DEFAULT_REPEAT_MONTHS } from '@/time/recordForm/repeats';
import { timelyReminders } from '@/time/recordForm/timelyReminders';
import type { WallTime } from '@/time/recordForm/wallTime';
import { useMinute } from '@/time/useNow';
import { wallDateTimeToUtc } from '@/time/wallDate';
import { useIsNew } from '@/ui/fields/useIsNew';
import {
  DayField,
  DetailsField,
  PeopleField,
  RepeatField,
  RewardField,
  TimeField,
  useFamilyWindow,
} from '@/ui/recordForm';
import { dayPicked, repeatPicked } from '../../phrase/edits';
import { EVENT_MINUTES } from '../../request';
import { useLineDraft, useTyped } from '../typed';

/** The fields of an expanded ticket. What is set here overrides the phrase. */
export function TicketDetails() {
  const { edit, setReminders, toggleMember } = useLineDraft();
  const draft = useTyped(({ outline }) => outline);
  const today = useTyped(({ today }) => today);
  // `reminderPick` is null until reminders are chosen by hand; until then they are shown as
  // inherited.
  const { edits, reminderPick } = useTyped(({ choices }) => choices);
  const { me, members, timeZone } = useTyped(({ household }) => household);
  const entries = useFamilyWindow(today, timeZone);
  const isNew = useIsNew();

  const day = draft?.day ?? null;
  const time = draft?.time ?? null;
  // Without a day there is no start. A day without a time is still converted, with null as the
  // time.
  const startsAt = useMemo(
    () => day && wallDateTimeToUtc(day, time, timeZone),
    [day, time, timeZone],
  );
  // Written inline after `day &&`, they would be recreated at every change of the people.
  const setTime = (time: WallTime | null) => edit({ time });
  const setDuration = (durationMin: number) => edit({ durationMin });
  const now = useMinute();
  // Stays below the hooks, which must also run when there is no draft.
  if (!draft) return null;

  const { repeat, participantIds, reward } = draft;
  const isTask = draft.kind === 'task';
  // A task repeats only for stars, and then until somebody stops it.
  const canRepeat = isTask ? typeof reward?.stars === 'number' : day !== null;
  // A reminder that is too late for the first day of a series is in time for all the others.
  const start = canRepeat && repeat ? null : startsAt;
  // The draft's own reminders win, even as an empty list, because `??` passes over only null and
  // undefined. Next come the member's defaults, and without a known member there are none. The
  // list is cut to MAX_REMINDERS only after this filter, so late reminders don't use up places.
  const timely = timelyReminders(
    draft.reminders ?? me?.defaultReminderOffsetsMin ?? [],
    { startsAt: start, timezone: timeZone, allDay: !time },
    { now, me },
  );

  // A task without a day shows no time field, and its repetition, if allowed, counts from today.
  // Choosing a number of months clears the end date, so an earlier date doesn't stay in force
  // beside it. The place and the note are read from `edits`, not from the draft, so these fields
  // show just what was set by hand.
  return (
    <View collapsable={false} style={[styles.fields, isNew && styles.deaf]}>
      <DayField
        day={day}
        today={today}
        timeZone={timeZone}
        members={members}
        entries={entries}
        optional={isTask}
        onChange={(picked) => edit(dayPicked(picked, { day, repeat }))}
      />
      {day && (
        <TimeField
          day={day}
          time={time}
          durationMin={draft.durationMin ?? EVENT_MINUTES}
          isTask={isTask}
          participantIds={participantIds}
          members={members}
          entries={entries}
          timeZone={timeZone}
          onChange={setTime}
          onDuration={setDuration}
        />
      )}
      {canRepeat && (
        <RepeatField
          weekdays={repeat}
          day={day ?? today}
          timeZone={timeZone}
          openEnded={isTask}
          months={draft.repeatMonths ?? DEFAULT_REPEAT_MONTHS}
          until={draft.repeatUntil ?? null}
          onWeekdays={(weekdays) => edit({ repeat: repeatPicked(weekdays, day ?? today) })}
          onMonths={(repeatMonths) => edit({ repeatMonths, repeatUntil: null })}
          onUntil={(repeatUntil) => edit({ repeatUntil })}
        />
      )}
      <PeopleField
        label={isTask ? 'КТО ДЕЛАЕТ' : 'КТО'}
        isTask={isTask}
        members={members}
        selected={participantIds}
        onlyMine={draft.onlyMine === true}
        selfId={me?.id}
        onToggle={toggleMember}
      />
      {isTask && reward && <RewardField value={reward} onChange={(reward) => edit({ reward })} />}
      <DetailsField
        isTask={isTask}
        location={edits.location}
        note={edits.note}
        reminders={timely.slice(0, MAX_REMINDERS)}
        remindersInherited={reminderPick === null}
        time={time}
        dated={day !== null}
        startsAt={start}
        onLocation={(location) => edit({ location })}
        onNote={(note) => edit({ note })}
        onReminders={setReminders}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  deaf: { pointerEvents: 'none' },
  fields: { gap: spacing.md, paddingVertical: spacing.md },
});
