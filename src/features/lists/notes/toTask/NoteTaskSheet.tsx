import { useState } from 'react';
import type { CreateEventRequest } from '@/contracts/calendar';
import type { Note } from '@/contracts/lists';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { newRequestKey } from '@/data/api/random';
import { useCreateTaskFromNote } from '@/data/records/tasks';
import { useMe } from '@/data/session/useMe';
import { wallOfInstant } from '@/time/wallDate';
import { haptics } from '@/ui/primitives/haptics';
import { type When, WhenSheet } from '@/ui/recordForm/when/WhenSheet';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { useAttempt } from '@/ui/useAttempt';
import { RemindForm, TaskForm } from './forms';
import { pickedMoment } from './remindMoments';
import {
  type DueChoice,
  noteTaskDueAllDay,
  noteTaskDueStartsAt,
  taskDraftFromNote,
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
  now: Date;
  timeZone: string;
  onClose: () => void;
  /** Also comes when the sheet was closed while the service was still at it. */
  onDone: (startsAt: string | null) => void;
};

export function NoteTaskSheet(props: Props) {
  const { shown, key, visible } = useSheetBody(props.mode);
  return shown && <NoteTaskSheetBody key={key} {...props} mode={shown} isOpen={visible} />;
}

function NoteTaskSheetBody(props: Props & { mode: SheetMode; isOpen: boolean }) {
  const { mode, isOpen, noteId, text, visibility, now, timeZone, onClose, onDone } = props;
  const { memberId } = useMe();
  const draft = taskDraftFromNote(text);
  const [title, setTitle] = useState(draft.title);
  const [due, setDue] = useState<DueChoice>('none');
  const [custom, setCustom] = useState<When>({ date: null, time: null });
  const [isPicking, setPicking] = useState(false);
  const [hasPassed, setPassed] = useState(false);
  // One opening makes one record at most, however often it is tried.
  const [requestKey] = useState(newRequestKey);
  const { mutateAsync: create } = useCreateTaskFromNote();
  const { run, busy, error } = useAttempt(CHECK_CONNECTION, {
    visible: isOpen,
    leaves: true,
    unsaved: WORDS[mode].failed,
  });

  const submit = (startsAt: string | null, allDay = false) => {
    if (title.trim() === '') return;
    const record: CreateEventRequest = {
      requestKey,
      recordType: 'TASK',
      title: title.trim(),
      startsAt,
      ...(startsAt !== null && { allDay }),
      description: draft.description,
      visibility,
      participantIds: memberId ? [memberId] : [],
      ...(mode === 'task' ? { fromNoteId: noteId } : { reminderOffsetsMin: [0] }),
    };
    setPassed(false);
    void run(async () => {
      const created = await create(record);
      haptics.success();
      // After a lost answer the service repeats the record of the first try, and its moment holds.
      onDone(created.startsAt);
    });
  };

  const submitTask = () =>
    submit(
      noteTaskDueStartsAt(due, custom, wallOfInstant(now, { timeZone }), timeZone),
      noteTaskDueAllDay(due, custom),
    );

  const closePicker = ({ date, time }: When) => {
    setPicking(false);
    if (!date) return;
    if (mode === 'task') return setDue('custom');
    const startsAt = pickedMoment(date, time, new Date(), timeZone);
    if (startsAt) submit(startsAt);
    else setPassed(true);
  };

  const form = {
    busy,
    error: hasPassed ? MOMENT_PASSED : error,
    onPick: () => setPicking(true),
  };

  return (
    <>
      <Sheet visible={isOpen && !isPicking} title={WORDS[mode].title} onClose={onClose}>
        {mode === 'task' ? (
          <TaskForm
            {...form}
            title={title}
            onTitle={setTitle}
            due={due}
            onDue={setDue}
            custom={custom}
            onSubmit={submitTask}
          />
        ) : (
          <RemindForm {...form} now={now} timeZone={timeZone} onSubmit={submit} />
        )}
      </Sheet>
      <WhenSheet
        visible={isOpen && isPicking}
        {...custom}
        timeZone={timeZone}
        onChange={setCustom}
        onClose={closePicker}
      />
    </>
  );
}
