/*
 * Describes each tab of the lists as a plain record with a key, a label and a view, and exports
 * them in display order. The tasks and purchases records also carry a hook that counts what is
 * open, so whoever calls useCount must do so while rendering and in a constant order.
 */
import { useTasks } from '@/data/records/tasks';
import type { ListsSection } from './ListsSection';
import { NotesView } from './notes/NotesView';
import { PurchasesView } from './purchases/PurchasesView';
import { ShopToggle } from './purchases/ShopToggle';
import { useBought } from './purchases/usePurchaseTicks';
import { TasksView } from './tasks/TasksView';

const tasksSection: ListsSection = {
  key: 'tasks',
  label: 'Задачи',
  useCount: function useOpenTasks() {
    // Null only while the tasks haven't loaded. Zero stays 0, because `??` doesn't replace it.
    return useTasks().data?.filter(({ completedAt }) => !completedAt).length ?? null;
  },
  View: TasksView,
};

const purchasesSection: ListsSection = {
  key: 'purchases',
  label: 'Покупки',
  useCount: function useLeftToBuy() {
    // Here zero becomes null too: with two purchases, both ticked, the filter leaves 0 and `||`
    // returns null.
    return [...useBought().values()].filter((isBought) => !isBought).length || null;
  },
  HeaderAction: ShopToggle,
  View: PurchasesView,
};

const notesSection: ListsSection = {
  key: 'notes',
  label: 'Заметки',
  View: NotesView,
};

/** From left to right. The first one is open until another is chosen. */
export const LISTS_SECTIONS = [tasksSection, purchasesSection, notesSection] as const;
