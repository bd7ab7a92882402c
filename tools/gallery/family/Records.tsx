/*
 * Shows the calendar, tasks, purchases and notes as plain text, with tasks that can be ticked and
 * two buttons that create records. The lists read from query hooks and the changes go through
 * mutation hooks, so this code never copies a result from one to the other. Lists that haven't
 * loaded yet render as empty.
 */
import { useState } from 'react';
import { randomHex } from '@/data/platform/randomHex';
import { useCalendarEvents, useCreateEvent, useDeleteRecord } from '@/data/records/calendar';
import { useCreateNote, useNotes } from '@/data/records/notes';
import { usePurchases } from '@/data/records/purchases';
import { useSetTaskDone, useTasks } from '@/data/records/tasks';
import { showCreatedToast } from '@/data/stores/recordToasts';
import { addWallDays, dayRange, deviceTimezone, wallOfInstant } from '@/time/wallDate';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Actions } from './Actions';

/**
 * Spans seven days including today: if today is the 10th, it runs from the start of the 10th to
 * the end of the range for the 16th. Days are counted in the device's time zone.
 */
function comingWeek(now: number) {
  const zone = { timeZone: deviceTimezone() };
  const today = wallOfInstant(now, zone);
  return { from: dayRange(today, zone).from, to: dayRange(addWallDays(today, 6), zone).to };
}

/** The coming week and the family's lists. */
export function Records() {
  // The initializer runs once, so the range stays the same over renders and the query isn't asked
  // for a new one each time. It also means that the week doesn't move on at midnight.
  const [{ from, to }] = useState(() => comingWeek(Date.now()));
  const events = useCalendarEvents(from, to);
  const tasks = useTasks();
  const purchases = usePurchases();
  const notes = useNotes();
  // A press sends the opposite of the state on screen: a task without a completion time is sent as
  // done, and one with a time as not done.
  const tick = useSetTaskDone();

  return (
    <>
      <Titles name="calendar" of={events.data} />
      {tasks.data?.map(({ id, title, completedAt }) => (
        <Press
          key={id}
          role="checkbox"
          aria-checked={completedAt !== null}
          aria-label={title}
          onPress={() => tick.mutate({ eventId: id, done: completedAt === null })}
        >
          <ThemedText>{`${completedAt ? '✓' : '○'} ${title}`}</ThemedText>
        </Press>
      ))}
      <Titles name="purchases" of={purchases.data} />
      <Titles name="notes" of={notes.data?.map(({ text }) => ({ title: text }))} />
      <Changes />
    </>
  );
}

/**
 * The default covers data that is still undefined. Titles are joined into one text under one test
 * id, so their order can be checked too.
 */
const Titles = ({ name, of = [] }: { name: string; of?: { title: string }[] }) => (
  <ThemedText testID={name}>{of.map(({ title }) => title).join(', ')}</ThemedText>
);

function Changes() {
  const { mutateAsync: createEvent } = useCreateEvent();
  const { mutateAsync: createNote } = useCreateNote();
  const { mutateAsync: undo } = useDeleteRecord();

  const writeDown = async () => {
    // The key is made anew on every press, so two presses count as two separate requests.
    const record = await createEvent({
      requestKey: `app-${randomHex()}`,
      recordType: 'EVENT',
      title: 'Окулист',
      startsAt: new Date().toISOString(),
      participantIds: [],
    });
    // The toast gets the delete mutation to use as its undo, and is shown only if the creation
    // succeeded.
    showCreatedToast(record, { now: new Date(), timeZone: deviceTimezone() }, undo);
  };

  return (
    <Actions
      actions={{
        'Записать к окулисту': writeDown,
        'Добавить заметку': () => createNote({ text: 'Ключи у соседей' }),
      }}
    />
  );
}
