import type { CalendarEntry, EventPatch } from '@/contracts/calendar';
import { formatNewDay, formatTime } from '@/contracts/rules/formats';
import type { Instant } from '@/contracts/rules/zonedTime';
import { standsIn } from '@/time/recordTiming';
import type { Due } from '@/time/taskLabels';
import { showActionToast } from './actionToast';

type Moment = { now: Instant; timeZone: string };

/** « · пт, 3 апр. 09:30», « · пт, 3 апр.» for a whole day, nothing without a date */
function whenSuffix(saved: Due, { now, timeZone }: Moment): string {
  const { startsAt } = standsIn(saved, timeZone);
  if (!startsAt) return '';
  const day = ` · ${formatNewDay(startsAt, timeZone, now)}`;
  return saved.allDay ? day : `${day} ${formatTime(startsAt, timeZone)}`;
}

/** Confirms a new record. A repeating one has no «Отменить». */
export function showCreatedToast(
  record: Due & Pick<CalendarEntry, 'id' | 'seriesId'>,
  moment: Moment,
  undo: (recordId: string) => Promise<unknown>,
) {
  const run = () =>
    undo(record.id).catch(() => {
      showActionToast({ text: 'Не получилось отменить — запись осталась' });
      return false;
    });
  showActionToast({
    text: `Записано${whenSuffix(record, moment)}`,
    action: record.seriesId ? undefined : { label: 'Отменить', run, done: 'Отменено' },
  });
}

/** Confirms a saved edit; `onDone` then closes the form. */
export const editSaved =
  (patch: Pick<EventPatch, 'startsAt'>, moment: Moment, onDone: () => void) => (saved: Due) => {
    // Removing the date counts as moving, too.
    const text = 'startsAt' in patch ? `Перенесено${whenSuffix(saved, moment)}` : 'Сохранено';
    showActionToast({ text });
    onDone();
  };
