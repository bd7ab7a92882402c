/*
 * Tests the limits and the clean-up of member settings, and the defaults that complete a member
 * when the service leaves settings out. Where a case expects undefined, the value must be refused,
 * because a failed `safeParse` has no `data`.
 */
import {
  familyMemberSchema,
  memberAliasesSchema,
  memberDisplayNameSchema,
  reminderOffsetsSettingSchema,
  snoozeDelayMinSchema,
} from './members';
import { proactiveLevelOf } from './proactiveLevels';

// Clean-up runs before the length checks: a name of invisible characters only becomes empty and
// fails `min(1)`. A name of 101 letters is refused, not cut.
test.each([
  ['\tАнна\n Мария\u00a0\u200bПетровна ', 'Анна Мария Петровна'],
  ['я'.repeat(100), 'я'.repeat(100)],
  ['я'.repeat(101), undefined],
  ['\u0007 \u200b\n', undefined],
])('the name %j becomes %j', (typed, name) => {
  expect(memberDisplayNameSchema.safeParse(typed).data).toBe(name);
});

// Unlike a name, an alias with a line break inside is refused rather than repaired; only its ends
// are trimmed.
test.each([
  [[' Бабуля '], ['Бабуля']],
  [['Баба\nНюра'], undefined],
  [[' '], undefined],
  [Array(21).fill('Ба'), undefined],
])('the aliases %j become %j', (typed, aliases) => {
  expect(memberAliasesSchema.safeParse(typed).data).toEqual(aliases);
});

// These break three separate rules: at least one offset, at most three, and none below zero.
test.each([[[]], [[0, 10, 60, 1440]], [[-481]]])('default reminders cannot be %j', (values) => {
  expect(reminderOffsetsSettingSchema.safeParse(values).success).toBe(false);
});

test('only the offered snooze delays are accepted', () => {
  expect([15, 45, 180].map((delay) => snoozeDelayMinSchema.safeParse(delay).success)).toEqual([
    true,
    false,
    true,
  ]);
});

// `notifyMessenger: false` is enough for the schema, which only refuses a member with neither name
// of that setting. The level depends on the exact combination of switches: without the morning
// digest none matches, hence null.
test('a member from an older service gets default settings and the normal level', () => {
  const member = familyMemberSchema.parse({
    id: 'm1',
    displayName: 'Анна',
    aliases: [],
    role: 'ADULT',
    timezone: 'Europe/Moscow',
    quietHoursStartMinute: null,
    quietHoursEndMinute: null,
    messengerUserId: null,
    email: null,
    emailVerified: false,
    notifyMessenger: false,
    defaultRecordVisibility: 'FAMILY',
  });
  expect(member).toMatchObject({ defaultReminderOffsetsMin: [1440], snoozeDelayMin: 30 });
  expect(proactiveLevelOf(member)).toBe('normal');
  expect(proactiveLevelOf({ ...member, notifyOverlaps: true })).toBe('caring');
  expect(proactiveLevelOf({ ...member, morningDigest: false })).toBeNull();
});
