import { useEffect, useEffectEvent } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import type { TypedText } from '@/data/records/sharedText';
import { useTypedText } from '@/data/records/typedText';
import { validTitle } from '../taskChanges';
import type { TaskCommands } from './useTaskCommands';

/** The title and the note, the only fields of the sheet that aren't sent at every tap. */
export function useTaskTexts(task: CalendarEntry, visible: boolean, send: TaskCommands['send']) {
  const title = useTypedText(`title of ${task.id}`, task.title);
  const note = useTypedText(`note of ${task.id}`, task.description ?? '');

  const commitTitle = () => {
    if (validTitle(title.text) === null) title.drop();
    return title.commit(({ text }) => send({ title: text }));
  };
  /** Resolves to whether the service now has both. */
  const save = async () => {
    const noteSent = ({ text, over }: TypedText) => send({ description: text || null }, over);
    return (await Promise.all([commitTitle(), note.commit(noteSent)])).every(Boolean);
  };

  // If somebody else has changed the title since it was typed, theirs is newer.
  const enter = useEffectEvent(() => {
    if (!title.over.includes(task.title)) title.drop();
  });
  // However the sheet closes: a deep link may also unmount the whole section.
  const leave = useEffectEvent(save);
  useEffect(() => {
    if (!visible) return;
    enter();
    return () => void leave();
  }, [visible]);

  return {
    title,
    note,
    commitTitle,
    save,
    drop: () => {
      title.drop();
      note.drop();
    },
  };
}
