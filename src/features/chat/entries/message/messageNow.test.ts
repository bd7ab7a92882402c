/*
 * Checks how a message changes when the task list is laid over it. Each case has one task line and
 * one button that completes the same task, and expects a result for both. The two can differ: a
 * deleted task leaves its line unfinished, yet its button counts as used.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { assistantMessagePayloadSchema } from '@/contracts/chat/messages';
import type { MemberRole } from '@/contracts/values';
import { sampleEntry } from '@/time/sampleEntry';
import { type ListedTasks, messageNow, NOT_LISTED } from './messageNow';

const AT = '2025-03-03T06:00:00.000Z';
/**
 * These objects serve both as the line that was sent and as the line expected back.
 */
const OPEN = { done: false, meta: 'Кухня', checkable: true };
const DONE = { ...OPEN, done: true };
const WAITS = { ...OPEN, meta: 'ждёт проверки' };
const GONE = { ...OPEN, meta: NOT_LISTED, checkable: false };

/**
 * The location equals the note in `OPEN`, because the note is restored from it when a task no
 * longer waits for a check.
 */
const dishes = (fields: Partial<CalendarEntry> = {}): ListedTasks => ({
  tasks: [sampleEntry({ id: 'dishes', recordType: 'TASK', location: 'Кухня', ...fields })],
  isNewer: true,
});

// The role matters for a reported task: the same list gives an unfinished line to an adult and a
// finished one to a child.
test.each<[string, object, ListedTasks, MemberRole, object, boolean]>([
  ['ticked elsewhere', OPEN, dishes({ completedAt: AT }), 'ADULT', DONE, true],
  ['reopened elsewhere', DONE, dishes(), 'ADULT', OPEN, false],
  ['reported by a child', OPEN, dishes({ checkRequestedAt: AT }), 'ADULT', WAITS, false],
  ['reported', OPEN, dishes({ checkRequestedAt: AT }), 'CHILD', { ...WAITS, done: true }, true],
  ['sent back to a child', { ...WAITS, done: true }, dishes(), 'CHILD', OPEN, false],
  ['deleted', OPEN, { tasks: [], isNewer: true }, 'ADULT', GONE, true],
  ['done long ago', DONE, { tasks: [], isNewer: true }, 'ADULT', DONE, true],
  ['created after the list was fetched', OPEN, { tasks: [], isNewer: false }, 'ADULT', OPEN, false],
])('a task that was %s', (_name, sent, listed, role, line, isUsed) => {
  const task = { time: null, text: 'Посуда', eventId: 'dishes', ...sent };
  const message = assistantMessagePayloadSchema.parse({
    kind: 'digest_evening',
    blocks: [{ type: 'section', title: null, lines: [task] }],
    buttons: [{ label: 'Готово: Посуда', action: { type: 'record_done', eventId: 'dishes' } }],
  });
  expect(messageNow(message, listed, role)).toMatchObject({
    blocks: [{ lines: [line] }],
    buttons: [{ used: isUsed }],
  });
});
