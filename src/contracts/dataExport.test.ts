/*
 * Checks that the profile section of an export still parses when notifyMessenger,
 * defaultRecordVisibility, snoozeDelayMin and defaultReminderOffsetsMin are missing.
 */
import { personalDataExportSchema } from './dataExport';
import { issuesOf } from './issuesOf';

test('an archive can be read without the settings that older services leave out', () => {
  const profile = {
    displayName: 'Анна',
    aliases: [],
    role: 'ADULT',
    email: null,
    emailVerified: false,
    timezone: 'Europe/Moscow',
    quietHoursStartMinute: null,
    quietHoursEndMinute: null,
    dayReminderMinute: 540,
    morningDigest: true,
    eveningDigest: true,
    eveningDigestMinute: 1200,
    notifyFamilyChanges: true,
    notifyAssigned: true,
    notifyOverlaps: false,
    reminderFollowUp: true,
    createdAt: '2024-05-01T06:30:00.000Z',
    messengers: [],
  };
  // Only the profile's own schema is applied, so the test needs no complete archive.
  expect(issuesOf(personalDataExportSchema.shape.profile, profile)).toEqual([]);
});
