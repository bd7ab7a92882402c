/** The words for everything people can do with a record, the same on every screen. */
export const RECORD_LABELS = {
  cancel: 'Отменить запись',
  delete: 'Удалить запись',
  deleteTask: 'Удалить задачу',
  /** Also the name of a task's box, ticked or not: its state says the rest. */
  complete: 'Отметить выполненной',
  completed: 'Выполнено',
  completedBy: 'Отметил выполненной',
  markBought: 'Отметить купленным',
  bought: 'Куплено',
  onlyMine: 'Только я',
  family: 'Видно семье',
} as const;
