/*
 * Checks the exact wording that settingsChangeLines gives for a change, including merged lines,
 * values that mean "off", and settings that get no line.
 */
import type { SettingsChange } from './settingsChange';
import { settingsChangeLines } from './settingsChangeLines';

// Expected lines stand in output order, not in the order of the input's keys: merged lines first,
// then the order of the LINES table. In the last row timezoneSource adds no line, because the time
// zone's line covers it.
test.each<[SettingsChange, string[]]>([
  [
    { morningDigest: true, dayReminderMinute: 480 },
    ['утренняя сводка и дела без времени — в 8:00'],
  ],
  [
    { morningDigest: false, dayReminderMinute: 480 },
    ['о делах без времени — в 8:00', 'утренняя сводка выключена'],
  ],
  [
    { notifyOverlaps: true, eveningDigest: true, eveningDigestMinute: 1200 },
    ['вечерний план — в 20:00', 'сообщения о накладках включены'],
  ],
  [{ quietHours: { startMinute: 1320, endMinute: 420 } }, ['тихие часы 22:00–07:00']],
  [{ quietHours: null }, ['тихие часы выключены']],
  [{ defaultReminderOffsetsMin: [] }, ['по умолчанию — без напоминаний']],
  [
    { reminderFollowUp: false, snoozeDelayMin: 60, defaultReminderOffsetsMin: [0, 60] },
    [
      'напоминания по умолчанию — за час, в момент события',
      '«Позже» — через 1 час',
      'повтор напоминаний выключен',
    ],
  ],
  [
    { timezoneSource: 'manual', timezone: 'Asia/Omsk', defaultRecordVisibility: 'PRIVATE' },
    ['новые записи видны только тебе', 'часовой пояс — Омск'],
  ],
])('wording of the settings change %o', (change, lines) => {
  // toEqual compares the arrays in order, so moving an entry in LINES can break a row here.
  expect(settingsChangeLines(change)).toEqual(lines);
});
