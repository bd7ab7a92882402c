/*
 * Draws the editable fields of a proposed record: day, time, people and details. The draft isn't
 * kept here: values come in through `draft`, and changes go out through `patch` as partial drafts
 * for the parent to merge. The chosen day decides what else can be set, since the time field
 * appears only with a date. Events and tasks share the layout, but differ in their labels, in
 * whether the day may be left empty and in whether a length can be chosen.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MAX_RECORD_DETAILS_LENGTH } from '@/contracts/chat/constants';
import type { ReminderValue } from '@/contracts/reminders';
import { spacing } from '@/design';
import { toggledPerson } from '@/time/recordForm/toggledPerson';
import { wallDateTimeToUtc, wallOfInstant } from '@/time/wallDate';
import { DayField, DetailsField, PeopleField, TimeField, useFamilyWindow } from '@/ui/recordForm';
import type { FormMembers } from '@/ui/recordForm/members';
import type { FillDraft } from './fillDraft';

type Props = {
  draft: FillDraft;
  /**
   * Takes just the changed fields. Clearing the day sends `date` and `time` together, so that no
   * time is left behind without a day.
   */
  patch: (change: Partial<FillDraft>) => void;
  pending: boolean;
  isEvent: boolean;
  /** Whether the day is fixed, because the record repeats on days of its own. */
  dayLocked: boolean;
  /** The reminders, adjusted to the chosen day. */
  reminders: ReminderValue[];
  members: FormMembers;
  timeZone: string;
};

export function FillFields(props: Props) {
  const { draft, patch, pending, isEvent, dayLocked, members, timeZone } = props;
  const { date, time, participantIds } = draft;
  // The initializer reads the clock once per mount, so `today` stays the same across renders, even
  // past midnight, until the form is mounted again.
  const [today] = useState(() => wallOfInstant(Date.now(), { timeZone }));
  const entries = useFamilyWindow(today, timeZone);

  const toggle = (id: string) => patch({ participantIds: toggledPerson(participantIds, id) });

  return (
    <View collapsable={false} style={[styles.fields, pending && styles.inert]}>
      {!dayLocked && (
        <DayField
          day={date}
          today={today}
          timeZone={timeZone}
          members={members}
          entries={entries}
          optional={!isEvent}
          onChange={(day) => patch(day ? { date: day } : { date: null, time: null })}
        />
      )}
      {date && (
        <TimeField
          day={date}
          time={time}
          durationMin={draft.durationMin}
          isTask={!isEvent}
          participantIds={participantIds}
          members={members}
          entries={entries}
          timeZone={timeZone}
          onChange={(picked) => patch({ time: picked })}
          onDuration={isEvent ? (durationMin) => patch({ durationMin }) : undefined}
        />
      )}
      {members.size > 0 && (
        <PeopleField
          label={isEvent ? 'КТО' : 'КТО ДЕЛАЕТ'}
          members={members}
          selected={participantIds}
          onlyMine={false}
          isTask={!isEvent}
          onToggle={toggle}
        />
      )}
      <DetailsField
        isTask={!isEvent}
        location={draft.location}
        note={draft.details}
        noteLimit={MAX_RECORD_DETAILS_LENGTH}
        reminders={props.reminders}
        remindersInherited={false}
        time={time}
        dated={date !== null}
        startsAt={date && !dayLocked ? wallDateTimeToUtc(date, time, timeZone) : null}
        onLocation={(location) => patch({ location })}
        onNote={(details) => patch({ details })}
        onReminders={(reminders, cause) => {
          // A change with another cause isn't stored. The list shown is already adjusted to the
          // day, so writing it back unasked would replace the member's own choice, and moving the
          // day back couldn't restore it.
          if (cause === 'picked') patch({ reminders });
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.md },
  inert: { opacity: 0.6, pointerEvents: 'none' },
});
