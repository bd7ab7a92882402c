/*
 * Shows a sheet that makes a task from a note in one of two ways: 'task' moves the note's text
 * into a task with an optional due date, 'remind' creates a task with a reminder and leaves the
 * note in place. Both forms end in submit, which builds the record, calls onSend, sends the
 * request and reports through onDone or onFailure. The date picker takes the sheet's place while
 * it is open and hands its result to pick. The caller's text can change during the request, so the
 * task is compared with the latest words before onDone is called.
 */
import { useState } from 'react';
import type { CalendarEntry, CreateEventRequest } from '@/contracts/calendar';
import type { Note } from '@/contracts/lists';
import { knownTimezone } from '@/contracts/rules/timezone';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { newRequestKey } from '@/data/api/random';
import { useCreateTaskFromNote, useUpdateTask } from '@/data/records/tasks';
import { useSession } from '@/data/session/SessionProvider';
import { withTimelyReminders } from '@/time/recordForm/timelyReminders';
import { wallOfInstant } from '@/time/wallDate';
import { haptics } from '@/ui/primitives/haptics';
import { type When, WhenSheet } from '@/ui/recordForm/when/WhenSheet';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { useAttempt } from '@/ui/useAttempt';
import { useStableCallback } from '@/ui/useStableCallback';
import { RemindForm, TaskForm } from './forms';
import { pickedMoment } from './remindMoments';
import {
  type DueChoice,
  noteTaskDueAllDay,
  noteTaskDueStartsAt,
  taskDraftFromNote,
  taskWords,
} from './taskFromNote';

export type SheetMode = 'task' | 'remind';

const WORDS = {
  task: { title: 'Сделать задачей', failed: 'Задача не создана' },
  remind: { title: 'Напомнить', failed: 'Напоминание не создано' },
};
const MOMENT_PASSED = 'Это время уже прошло — выбери другое';

type Props = {
  mode: SheetMode | null;
  noteId: string;
  text: string;
  visibility: Note['visibility'];
  /** Both by now, even if this sheet was closed during the request. */
  latest: () => Pick<Note, 'text' | 'visibility'>;
  now: Date;
  timeZone: string;
  onClose: () => void;
  onSend: () => void;
  onFailure: (error: unknown) => void;
  /** Also called if the sheet was closed during the request. */
  onDone: (startsAt: string | null) => void;
};

export function NoteTaskSheet(props: Props) {
  const { shown, key, visible } = useSheetBody(props.mode);
  // A new key mounts a new body, which starts with an empty title, no due date and a new request
  // key.
  return shown && <NoteTaskSheetBody key={key} {...props} mode={shown} isOpen={visible} />;
}

function NoteTaskSheetBody(props: Props & { mode: SheetMode; isOpen: boolean }) {
  const { mode, isOpen, noteId, text, visibility, now, timeZone, onClose, onDone } = props;
  const { latest, onSend, onFailure } = props;
  const { member } = useSession();
  const memberZone = knownTimezone(member?.timezone);
  // Fixed at the first render. If the note's first line changes later, taskWords can tell that a
  // typed title replaced the older line, and keeps the new line in the description.
  const [firstLine] = useState(() => taskDraftFromNote(text).title);
  // Null until something is typed. An emptied field is '' and stays empty, instead of falling back
  // to the note's first line.
  const [typedTitle, setTitle] = useState<string | null>(null);
  const words = taskWords(text, firstLine, typedTitle);
  // Reads the note at the time of the call, not the text and visibility that were sent, and
  // applies the same typed title to it.
  const latestTask = useStableCallback(() => {
    const note = latest();
    return { ...taskWords(note.text, firstLine, typedTitle), visibility: note.visibility };
  });
  const [due, setDue] = useState<DueChoice>('none');
  const [custom, setCustom] = useState<When>({ date: null, time: null });
  /** The picker's current value. It isn't applied before «Готово» is pressed. */
  const [picking, setPicking] = useState<When | null>(null);
  const [hasPassed, setPassed] = useState(false);
  // However often it is retried, one opening creates one record at most.
  const [requestKey] = useState(newRequestKey);
  const { mutateAsync: create } = useCreateTaskFromNote();
  const { mutateAsync: update } = useUpdateTask();
  const { run, busy, error } = useAttempt(CHECK_CONNECTION, {
    visible: isOpen,
    leaves: true,
    unsaved: WORDS[mode].failed,
    onFailure,
  });

  /** The note is deleted, with whatever has changed since: the task gets that, too. */
  const addLatest = async (
    eventId: string,
    saved: Pick<CalendarEntry, 'title' | 'description' | 'visibility'>,
  ): Promise<void> => {
    // Read again after every update, because the note may change while one is being sent. The
    // words just sent become `saved` for the next round, which ends once nothing differs.
    const patch = latestTask();
    const isBehind =
      patch.title !== saved.title ||
      patch.description !== saved.description ||
      patch.visibility !== saved.visibility;
    // A note that has been emptied meanwhile gives no title, so the task keeps the words it
    // already has.
    if (!patch.title || !isBehind) return;
    await update({ eventId, patch });
    await addLatest(eventId, patch);
  };

  // The reminder form passes only a start, so `allDay` stays false there. Without a start, the
  // field isn't sent at all.
  const submit = (startsAt: string | null, allDay = false) => {
    if (words.title === '') return;
    const record: CreateEventRequest = {
      requestKey,
      recordType: 'TASK',
      ...words,
      startsAt,
      ...(startsAt !== null && { allDay }),
      visibility,
      participantIds: member ? [member.id] : [],
      ...(mode === 'task' ? { fromNoteId: noteId } : { reminderOffsetsMin: [0] }),
    };
    setPassed(false);
    // Called before the request starts, so the caller already knows about it if the editor closes
    // meanwhile.
    onSend();
    void run(async () => {
      const created = await create(withTimelyReminders(record, member));
      // Only a task replaces its note, so a reminder has nothing to catch up with. This has to
      // finish before onDone, which tells the caller that the text has moved.
      if (mode === 'task') await addLatest(created.id, created);
      haptics.success();
      // After a lost response, the service returns the record of the first attempt, with its time.
      onDone(created.startsAt);
    });
  };

  const today = wallOfInstant(now, { timeZone });
  const submitTask = () =>
    submit(
      noteTaskDueStartsAt(due, custom, today, { timeZone, memberZone }),
      noteTaskDueAllDay(due, custom),
    );

  const pick = (when: When) => {
    const { date, time } = when;
    // Kept even if the time turns out to have passed, so that the picker opens again with the same
    // values.
    setCustom(when);
    if (!date) return;
    // A due date is only stored here and waits for the form's button, while a picked reminder is
    // sent at once.
    if (mode === 'task') return setDue('custom');
    // Takes the current time instead of `now`, which may be older than the moment when the picker
    // is confirmed.
    const startsAt = pickedMoment(date, time, new Date(), timeZone);
    if (startsAt) submit(startsAt);
    else setPassed(true);
  };

  const form = {
    busy,
    error: hasPassed ? MOMENT_PASSED : error,
    // Starts from the last confirmed values: whatever was changed in a picker that was closed
    // without «Готово» is dropped.
    onPick: () => setPicking(custom),
  };

  return (
    <>
      <Sheet visible={isOpen && !picking} title={WORDS[mode].title} onClose={onClose}>
        {mode === 'task' ? (
          <TaskForm
            {...form}
            title={typedTitle ?? words.title}
            onTitle={setTitle}
            due={due}
            onDue={setDue}
            custom={custom}
            today={today}
            onSubmit={submitTask}
          />
        ) : (
          <RemindForm {...form} now={now} timeZone={timeZone} onSubmit={submit} />
        )}
      </Sheet>
      <WhenSheet
        visible={isOpen && picking !== null}
        {...(picking ?? custom)}
        timeZone={timeZone}
        onChange={setPicking}
        onDone={pick}
        onClose={() => setPicking(null)}
      />
    </>
  );
}
