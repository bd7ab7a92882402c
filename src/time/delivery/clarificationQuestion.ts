/*
 * Turns a request for a missing or unclear detail into the Russian question shown to the user. A
 * ready-made text wins; otherwise the field picks the question, and a start is narrowed further by
 * the kind of edit, the kind of record and whether a date is known.
 */
import type { ClarificationPayload } from '@/contracts/chat/clarifications';

export function clarificationQuestion(clarification: ClarificationPayload): string {
  const { text, field, recordType, retried } = clarification;
  if (text) return text;
  switch (field) {
    case 'startsAt':
      return whenQuestion(clarification);
    case 'title':
      return recordType === 'TASK'
        ? 'Что за задача? Например: «Купить корм коту».'
        : 'Как назовём событие? Например: «Плавание у Льва».';
    case 'seriesUntil':
      return retried
        ? 'Не понял. До какого числа повторять? Например: «до 31 декабря».'
        : 'До какого числа повторять?';
    case 'edit':
      return 'Напиши, что поправить — соберу карточку заново.';
    case 'question':
      return 'Спроси по-другому: что перечислить (например: «что на неделе?»), найти («когда у Льва плавание?»), занятость («во вторник свободно?») или заметку («что за заметка про садик?»).';
  }
}

function whenQuestion({ edit, retried, recordType, hasDate }: ClarificationPayload): string {
  // Edits are checked before the record kind, so moving a task asks for its new time, not «К
  // какому дню нужно сделать?».
  if (edit === 'RESCHEDULE') {
    return retried
      ? 'Не понял. На когда перенести? Например: «на завтра в 18:00» или «на день позже».'
      : 'На когда перенести?';
  }
  if (edit === 'REMINDER') {
    return retried
      ? 'Не понял. Когда напомнить? Например: «за 30 минут» или «накануне».'
      : 'Когда напомнить? Например: «за час» или «в 8:00».';
  }
  if (recordType === 'TASK') return 'К какому дню нужно сделать?';
  // With the date known, just the hour is missing.
  return hasDate ? 'Во сколько?' : 'Когда это будет?';
}
