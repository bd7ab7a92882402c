/** The words for everything people can do with a record, the same on every screen. */
export const RECORD_LABELS = {
  cancel: 'Отменить запись',
  delete: 'Удалить запись',
  deleteTask: 'Удалить задачу',
  complete: 'Отметить выполненной',
  completed: 'Выполнено',
  completedBy: 'Отметил выполненной',
  reopen: 'Вернуть в открытые',
  markBought: 'Отметить купленным',
  bought: 'Куплено',
  onlyMine: 'Только я',
  family: 'Видно семье',
} as const;
