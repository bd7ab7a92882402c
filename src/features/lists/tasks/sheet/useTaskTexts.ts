import { useEffect, useEffectEvent, useState } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { useStore } from '@/data/stores/createStore';
import { draftAt } from '@/data/stores/drafts';
import { noteChange, validTitle } from '../taskChanges';
import { createTypedText, type Draft } from './typedText';
import type { TaskCommands } from './useTaskCommands';

type Field = {
  /** The key under which unsaved text is kept from the closing of the sheet to its reopening. */
  place: string;
  stored: string;
  /** Merges the text with what others have written there meanwhile. */
  isMerged?: boolean;
  send: (text: string, over: string) => Promise<boolean>;
};

function useTypedText({ place, stored, isMerged, send }: Field) {
  const [waiting] = useState(() => draftAt<Draft | null>(place, null));
  const [field] = useState(() => {
    const kept = waiting.get();
    // If somebody else has changed the title since, theirs is newer.
    return createTypedText(isMerged || kept?.over === stored ? kept : null);
  });
  const draft = useStore(field.draft);
  const commit = () => field.commit(stored, send);

  useEffect(() => waiting.set(null), [waiting]);

  return {
    text: draft?.text ?? stored,
    type: (text: string) => field.type(text, stored),
    drop: field.drop,
    commit,
    commitOrKeep: async () => {
      const isSaved = await commit();
      const left = field.draft.get();
      if (isSaved) waiting.set(null);
      else if (left) waiting.set(left);
      field.drop();
    },
  };
}

/** The title and the note, the only fields of the sheet that aren't sent at every tap. */
export function useTaskTexts(task: CalendarEntry, visible: boolean, send: TaskCommands['send']) {
  const title = useTypedText({
    place: `title of ${task.id}`,
    stored: task.title,
    send: (text) => send({ title: text }),
  });
  const note = useTypedText({
    place: `note of ${task.id}`,
    stored: task.description ?? '',
    isMerged: true,
    send: (text, over) => send(noteChange(task, text), over),
  });

  const restoreBlankTitle = () => {
    if (validTitle(title.text) === null) title.drop();
  };

  // However the sheet closes: a deep link may also unmount the whole section.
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
    /** Resolves to whether the service now has both. */
    save: async () => (await Promise.all([commitTitle(), note.commit()])).every(Boolean),
    drop: () => {
      title.drop();
      note.drop();
    },
  };
}
