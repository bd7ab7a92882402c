import type { AppReminder } from '@/contracts/appReminders';
import { formatTime } from '@/contracts/rules/formats';
import { formatSnoozeDelay } from '@/contracts/rules/reminderWording';
import { knownTimezone } from '@/contracts/rules/timezone';
import type { Bubble } from './bubble';
import { clipWords } from './limits';

const LOCATION_MAX_CHARS = 24;
const USUAL_SNOOZE_MIN = 30;

export const reminderKey = (deliveryId: string) => `reminder:${deliveryId}`;

/** A task is done, anything else only taken note of. */
export const reminderCloseAction = ({ recordType }: Pick<AppReminder, 'recordType'>) =>
  recordType === 'TASK'
    ? ({ label: 'Сделано', action: 'done' } as const)
    : ({ label: 'Ок', action: 'ack' } as const);

/** «18:30» where the record takes place, «весь день» */
export const reminderWhenLabel = ({
  hasExplicitTime,
  startsAt,
  timezone,
}: Pick<AppReminder, 'hasExplicitTime' | 'startsAt' | 'timezone'>) =>
  hasExplicitTime ? formatTime(startsAt, knownTimezone(timezone)) : 'весь день';

/** «Напоминаю: «Бассейн» — Садовая, 5.» */
export function reminderBubble(reminder: AppReminder): Bubble {
  const { id, eventId, title, location, snoozeDelayMin = USUAL_SNOOZE_MIN } = reminder;
  const { label, action } = reminderCloseAction(reminder);
  const place = location ? ` — ${clipWords(location, LOCATION_MAX_CHARS)}` : '';
  return {
    key: reminderKey(id),
    text: `Напоминаю: «${title}»${place}.`,
    cta: label,
    target: { kind: 'reminder', id, action },
    tag: {
      label: `НАПОМИНАНИЕ · ${reminderWhenLabel(reminder).toUpperCase()}`,
      tone: 'accent',
    },
    textTarget: { target: { kind: 'event', id: eventId }, a11yLabel: `Открыть «${title}»` },
    secondary: {
      label: 'Позже',
      a11yLabel: `Напомнить через ${formatSnoozeDelay(snoozeDelayMin)}`,
      target: { kind: 'reminder', id, action: 'later' },
    },
  };
}
