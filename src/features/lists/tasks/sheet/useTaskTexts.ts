import { useEffect, useEffectEvent, useState } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { useMe } from '@/data/session/useMe';
import { useStore } from '@/data/stores/createStore';
import { noteChange, validTitle } from '../taskChanges';
import { createTypedText, type Draft } from './typedText';
import type { TaskCommands } from './useTaskCommands';

/** Texts that could not be saved when their sheet closed. They are there when it opens again. */
const unsaved = new Map<string, Draft>();

function useTypedText(name: string, stored: string, send: (text: string) => Promise<boolean>) {
  const key = `${useMe().memberId} ${name}`;
  const [field] = useState(() => {
    const kept = unsaved.get(key);
    // What somebody else has written since is newer.
    return createTypedText(kept?.over === stored ? kept : null);
  });
  const draft = useStore(field.draft);
  const commit = () => field.commit(stored, send);

  useEffect(() => void unsaved.delete(key), [key]);

  return {
    text: draft?.text ?? stored,
    type: (text: string) => field.type(text, stored),
    drop: field.drop,
    commit,
    commitOrKeep: async () => {
      const isSaved = await commit();
      const left = field.draft.get();
      if (!isSaved && left) unsaved.set(key, left);
      field.drop();
    },
  };
}

/** The title and the note: the two things in the sheet that are not sent tap by tap. */
export function useTaskTexts(task: CalendarEntry, visible: boolean, send: TaskCommands['send']) {
  const title = useTypedText(`${task.id} title`, task.title, (text) => send({ title: text }));
  const note = useTypedText(`${task.id} note`, task.description ?? '', (text) =>
    send(noteChange(task, text)),
  );

  const restoreBlankTitle = () => {
    if (validTitle(title.text) === null) title.drop();
  };

  // However the sheet goes: a link may also take the whole section away from under it.
  const leave = useEffectEvent(() => {
    restoreBlankTitle();
    void title.commitOrKeep();
    void note.commitOrKeep();
  });
  useEffect(() => {
    if (visible) return () => leave();
  }, [visible]);

  const commitTitle = () => {
    restoreBlankTitle();
    return title.commit();
  };

  return {
    title,
    note,
    commitTitle,
    /** Whether the service now has both. */
    save: async () => (await Promise.all([commitTitle(), note.commit()])).every(Boolean),
    drop: () => {
      title.drop();
      note.drop();
    },
  };
}
