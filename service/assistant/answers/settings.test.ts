/*
 * Checks that orders in chat change the member's profile, that questions and refusals leave it
 * alone, and that a change can be taken back. Whole profiles are compared before and after, so a
 * setting changed by accident fails the test too.
 */
import { expect, test } from 'vitest';
import type { FamilyMember } from '@/contracts/members';
import { demoOn, MONDAY } from '../../testing/demoOn';

const demo = demoOn(MONDAY);

const profile = async () => (await demo.anna.call('GET /auth/me')).member;
const undo = async ({ id }: { id: string }) => (await demo.anna.act(id, { action: 'undo' })).result;

test.each<[string, Partial<FamilyMember>]>([
  ['Тихие часы с 21:30 до 6', { quietHoursStartMinute: 1290, quietHoursEndMinute: 360 }],
  ['Присылай утреннюю сводку в 7', { morningDigest: true, dayReminderMinute: 420 }],
  ['По умолчанию напоминай за 3 часа', { defaultReminderOffsetsMin: [180] }],
  ['Часовой пояс Владивосток', { timezone: 'Asia/Vladivostok', timezoneSource: 'manual' }],
  [
    'Выключи сообщения о накладках; новые записи только мне',
    { notifyOverlaps: false, defaultRecordVisibility: 'PRIVATE' },
  ],
])('«%s» changes the settings, and can be undone', async (text, changed) => {
  const before = await profile();
  // If the demo already had these values, the test would pass without any change being made.
  expect(before).not.toMatchObject(changed);
  const news = await demo.anna.ask(text);
  expect(await profile()).toEqual({ ...before, ...changed });
  expect(await undo(news)).toBe('undone');
  expect(await profile()).toEqual(before);
  // The change is made anew for each order, since the undo before it has already restored the
  // profile.
  for (const order of ['отмени', 'верни как было']) {
    await demo.anna.ask(text);
    await demo.anna.ask(order);
    expect(await profile()).toEqual(before);
  }
});

test.each([
  'Почему новые записи только мне?',
  'Не присылай утреннюю сводку в 8',
  'Тихие часы с 25 до 7:99',
  'Заметка: в санатории тихие часы с 14 до 16',
])('«%s» changes no setting', async (text) => {
  const before = await profile();
  await demo.anna.ask(text);
  // For «с 25 до 7:99», neither end is a possible time, and neither may reach the profile.
  expect(await profile()).toEqual(before);
});

test('a change of a setting can’t be undone once the setting was changed again', async () => {
  const first = await demo.anna.ask('Тихие часы с 21 до 6');
  await demo.anna.ask('Тихие часы с 23 до 8');
  expect(await undo(first)).toBe('already_done');
  // The later order stays in force: 23 × 60 = 1380.
  expect((await profile()).quietHoursStartMinute).toBe(1380);
});
