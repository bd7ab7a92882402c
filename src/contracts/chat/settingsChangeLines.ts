import { twoDigits } from '../rules/formats';
import {
  formatDayReminderTime,
  formatReminderOffsets,
  formatSnoozeDelay,
} from '../rules/reminderWording';
import type { SettingsChange } from './settingsChange';

/** «тихие часы 22:00–07:00», «вечерний план — в 20:00»: what a change of settings says. */
export function settingsChangeLines(change: SettingsChange): string[] {
  const left = { ...change };
  const lines: string[] = [];

  // A summary that is on and has a time is one piece of news, not two.
  if (left.morningDigest && left.dayReminderMinute !== undefined) {
    const time = formatDayReminderTime(left.dayReminderMinute);
    lines.push(`утренняя сводка и дела без времени — в ${time}`);
    delete left.morningDigest;
    delete left.dayReminderMinute;
  }
  if (left.eveningDigest && left.eveningDigestMinute !== undefined) {
    lines.push(`вечерний план — в ${formatDayReminderTime(left.eveningDigestMinute)}`);
    delete left.eveningDigest;
    delete left.eveningDigestMinute;
  }

  return [...lines, ...singleLines(left)];
}

function singleLines(change: SettingsChange): string[] {
  const { quietHours, defaultReminderOffsetsMin: offsets, defaultRecordVisibility } = change;
  const { timezone, snoozeDelayMin, dayReminderMinute, eveningDigestMinute } = change;

  return [
    quietHours === null && 'тихие часы выключены',
    quietHours && `тихие часы ${clock(quietHours.startMinute)}–${clock(quietHours.endMinute)}`,
    offsets && `напоминания по умолчанию — ${formatReminderOffsets(offsets)}`,
    defaultRecordVisibility === 'FAMILY' && 'новые записи видны всей семье',
    defaultRecordVisibility === 'PRIVATE' && 'новые записи видны только тебе',
    timezone !== undefined && `часовой пояс — ${timezone}`,
    snoozeDelayMin !== undefined && `«Позже» — через ${formatSnoozeDelay(snoozeDelayMin)}`,
    switched('повтор напоминаний', change.reminderFollowUp, ['включён', 'выключен']),
    dayReminderMinute !== undefined &&
      `о делах без времени — в ${formatDayReminderTime(dayReminderMinute)}`,
    switched('утренняя сводка', change.morningDigest, ['включена', 'выключена']),
    switched('вечерний план', change.eveningDigest, ['включён', 'выключен']),
    eveningDigestMinute !== undefined &&
      `вечерний план — в ${formatDayReminderTime(eveningDigestMinute)}`,
    switched('сообщения о правках семьи', change.notifyFamilyChanges, ['включены', 'выключены']),
    switched('сообщения о новых делах', change.notifyAssigned, ['включены', 'выключены']),
    switched('сообщения о накладках', change.notifyOverlaps, ['включены', 'выключены']),
  ].filter((line): line is string => typeof line === 'string');
}

const switched = (subject: string, isOn: boolean | undefined, [on, off]: [string, string]) =>
  isOn !== undefined && `${subject} ${isOn ? on : off}`;

const clock = (minute: number) => `${twoDigits(Math.floor(minute / 60))}:${twoDigits(minute % 60)}`;
