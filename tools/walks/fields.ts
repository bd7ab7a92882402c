/*
 * Gives text fields of different screens one common shape, so that a caller can type, save and
 * lock without rendering the screens. Each entry pairs the place where the service keeps the text
 * with a hook that runs the screen's own editing logic. These are React hooks, so they must be
 * called while a component renders, and in the same order each time.
 */
import type { CalendarEntryDetail } from '@/contracts/calendar';
import type { MemoryItem } from '@/contracts/memory';
import { useFamilyMemory } from '@/data/family/memory';
import { useNotes } from '@/data/records/notes';
import { useTasks } from '@/data/records/tasks';
import { noteTyped } from '@/features/calendar/card/edit/editDraft';
import { useEventEdit } from '@/features/calendar/card/edit/useEventEdit';
import { toldIn } from '@/features/family/memory/sheet/memoryDraft';
import { useMemoryCommands } from '@/features/family/memory/sheet/useMemoryCommands';
import { useMemoryDraft } from '@/features/family/memory/sheet/useMemoryDraft';
import { useNoteEditor } from '@/features/lists/notes/editor/useNoteEditor';
import { useTaskCommands } from '@/features/lists/tasks/sheet/useTaskCommands';
import { useTaskTexts } from '@/features/lists/tasks/sheet/useTaskTexts';

/** A text field on its screen, without the screen. */
export type Field = {
  text: string;
  type: (text: string) => void;
  save: () => void;
  /** Nothing can be typed while the text is being saved. */
  isLocked?: boolean;
  /** Here, closing the screen discards what wasn't sent. */
  wouldDiscard?: boolean;
  /** Where only the author may see what she types. */
  hide?: () => void;
  /**
   * Left out, together with `hide`, where the field offers no such switch.
   */
  isHidden?: boolean;
};

export type Place = {
  /** Where the service has the text: the list, one record, and the key in it. */
  list: string;
  one: string;
  key: string;
  /**
   * Also a hook; its `refetch` gets the list from the service anew.
   */
  useList: () => { data?: { id: string }[]; refetch: () => Promise<unknown> };
  /** The hook of the field's screen. */
  use: (record: never, close: () => void) => Field;
};

const FAMILY = '/calendar/families/demo-family';
const NOTES = { list: `${FAMILY}/notes`, one: `${FAMILY}/notes`, key: 'text', useList: useNotes };
const MEMORY = { list: '/memory', one: '/memory', key: 'text', useList: useFamilyMemory };
/**
 * Tasks are listed under their own path, but one of them is addressed as an event. The key is
 * missing here because several fields share these paths.
 */
const TASKS = { list: `${FAMILY}/tasks`, one: `${FAMILY}/events`, useList: useTasks };

function useEditor(noteId?: string) {
  const { text, editable, write, done, onlyMine, setOnlyMine } = useNoteEditor(noteId);
  const hide = () => setOnlyMine?.(true);
  // Only a note that exists already can be hidden here; a new one gets neither `hide` nor
  // `isHidden`.
  const lock = noteId ? { hide, isHidden: onlyMine } : {};
  return { text, type: write, save: done, isLocked: !editable, ...lock };
}

function useSheet(id: string) {
  const task = useTasks().data?.find((one) => one.id === id);
  // Also thrown while the list hasn't loaded, so the tasks must be there before this hook is first
  // used.
  if (!task) throw new Error('The task is gone');
  return useTaskTexts(task, true, useTaskCommands(task, true).send);
}

/**
 * Serves both a fact that exists and a new one: a null `item` means that a fact is being created.
 */
function useFactSheet(item: MemoryItem | null, close: () => void): Field {
  const target = item ? ({ mode: 'edit', item } as const) : ({ mode: 'create' } as const);
  const written = useMemoryDraft(target, 'FAMILY');
  const commands = useMemoryCommands(written, { visible: true, onClose: close });
  const told = toldIn(written.draft);
  return {
    text: written.draft.text,
    type: (text) => written.change({ text }),
    // Does nothing while the draft yields nothing to tell. Otherwise an existing fact is corrected
    // and a new one remembered.
    save: () => told && (item ? commands.correct(item, told) : commands.remember(told)),
    isLocked: commands.busy,
    wouldDiscard: item !== null && told?.text !== written.versions.at(-1)?.text,
  };
}

/**
 * Title and note come from one sheet and share its `save`, so `field` only chooses which text is
 * shown and typed.
 */
const onTaskSheet = (key: string, field: 'note' | 'title'): Place => ({
  ...TASKS,
  key,
  use({ id }: { id: string }) {
    const { save, ...fields } = useSheet(id);
    return { ...fields[field], save };
  },
});

/** Every text that the whole family can change. */
export const FIELDS: Record<string, Place> = {
  note: { ...NOTES, use: ({ id }: { id: string }) => useEditor(id) },
  'new note': { ...NOTES, use: () => useEditor() },
  'task’s note': onTaskSheet('description', 'note'),
  'task’s title': onTaskSheet('title', 'title'),
  'note on a record’s card': {
    ...TASKS,
    key: 'description',
    use(entry: CalendarEntryDetail, close: () => void) {
      const { editing, edit, isSaving, save } = useEventEdit(
        entry,
        new Map(),
        'Europe/Moscow',
        close,
      );
      // Until something is typed, the edits have no description and the record's own text is
      // shown.
      const { description = entry.description ?? '', noteBefore = [] } = editing.edits;
      return {
        text: description,
        // The new text goes through `noteTyped` together with the current edits, and isn't set
        // directly.
        type: (text) => edit(noteTyped(editing, text)),
        save,
        isLocked: isSaving,
        wouldDiscard: description.trim() !== (noteBefore.at(-1) ?? description).trim(),
      };
    },
  },
  'fact of the memory': {
    ...MEMORY,
    use: (item: MemoryItem, close: () => void) => useFactSheet(item, close),
  },
  'new fact': { ...MEMORY, use: (_, close: () => void) => useFactSheet(null, close) },
};
