/*
 * Checks when the note about a snoozed reminder is still true. One note, made from the default
 * reminder, is held against the state of its record, a failed request or a fresh list of
 * reminders. The tables give the expected verdict for each case.
 */
import type { AppReminder } from '@/contracts/appReminders';
import { ApiError } from '@/data/api/errors';
import { isMovedAway, snoozedUntil, snoozeOutdated } from './snoozeOutdated';

/**
 * By default the record hasn't moved, as both start times agree. The changes are spread last, so a
 * row can override them.
 */
const reminder = (changes: Partial<AppReminder> = {}) =>
  ({
    id: 'visit',
    eventId: 'dentist',
    title: 'Зубной',
    startsAt: '2026-03-04T16:00:00Z',
    currentStartsAt: '2026-03-04T16:00:00Z',
    createdAt: '2026-03-04T15:00:00Z',
    timezone: 'Europe/Moscow',
    ...changes,
  }) as AppReminder;

/**
 * Vladivostok is ten hours ahead of UTC, so 15:30 becomes 01:30 on the next day. In the record's
 * own zone it would be 18:30.
 */
const note = snoozedUntil(reminder(), '2026-03-04T15:30:00Z', 'Asia/Vladivostok');

test('a snoozed reminder shows its time in the phone’s zone, not the record’s', () => {
  expect(note).toMatchObject({ at: '01:30', label: 'Зубной' });
});

/**
 * 19:00+03:00 is the same instant as the reminder's 16:00Z. Comparing the texts instead of the
 * instants would report a move.
 */
const asItWas = { status: 'CONFIRMED', startsAt: '2026-03-04T19:00:00+03:00', completedAt: null };

// A 404 outweighs a record that is still at hand, while a lost connection proves nothing and
// leaves the note standing.
test.each<[string, object | undefined, unknown, boolean]>([
  ['is as it was', asItWas, null, false],
  ['is not known yet', undefined, null, false],
  ['can’t be asked for', undefined, new ApiError(0, 'Нет связи'), false],
  ['is gone', asItWas, new ApiError(404, 'Записи нет'), true],
  ['was called off', { ...asItWas, status: 'CANCELLED' }, null, true],
  ['was moved', { ...asItWas, startsAt: '2026-03-04T16:15:00Z' }, null, true],
  ['has no time any more', { ...asItWas, startsAt: null }, null, true],
  ['was done', { ...asItWas, completedAt: '2026-03-04T15:10:00Z' }, null, true],
  ['waits for its check', { ...asItWas, checkRequestedAt: '2026-03-04T15:10:00Z' }, null, true],
])('whether a reminder is outdated if its record %s', (_name, record, error, isOutdated) => {
  expect(snoozeOutdated(note, record as typeof asItWas & { status: 'CONFIRMED' }, error)).toBe(
    isOutdated,
  );
});

// The last row keeps the reminder's id but names another event. Its missing time must not count,
// so the event id decides.
test.each([
  ['its own, moved', { currentStartsAt: '2026-03-05T16:00:00Z' }, true],
  ['its own, without a time', { currentStartsAt: null }, true],
  ['its own, as it was', {}, false],
  ['another record’s', { eventId: 'school', currentStartsAt: null }, false],
])('whether the record was moved, with this reminder listed: %s', (_name, changes, isMoved) => {
  expect(isMovedAway(note, [reminder(changes)])).toBe(isMoved);
});
