/*
 * Checks the two wordings a child reads: the line under a task and the status of a goal. Both
 * tables compare exact results, so they also pin which case wins when several apply.
 */
import { expect, test } from 'vitest';
import { sampleEntry } from '@/time/sampleEntry';
import { goalStatus, kidTaskMeta } from './kidWording';

/**
 * It is 09:00 in Moscow, so a start at 18:00 is still ahead and counts as today.
 */
const now = '2025-03-05T06:00:00Z';
const anna = { displayName: 'Анна', role: 'ADULT' } as const;
const sister = { displayName: 'Лиза', role: 'CHILD' } as const;
/**
 * Keeps a series id on purpose: a requested check has to win over the repeat, so `repeats` is
 * expected to be false.
 */
const ticked = { checkRequestedAt: now, seriesId: 'daily' };

test.each([
  [{}, anna, { text: 'сегодня в 18:00', repeats: false }],
  [{ startsAt: null }, anna, null],
  [{ seriesId: 'daily' }, anna, { text: 'Повторяется', repeats: true }],
  [{ seriesId: 'daily', startsAt: null }, anna, { text: 'Повторяется', repeats: true }],
  [ticked, anna, { text: 'Ждёт проверки · Анна', repeats: false }],
  [ticked, sister, { text: 'Ждёт проверки · Взрослый', repeats: false }],
  [ticked, undefined, { text: 'Ждёт проверки · Взрослый', repeats: false }],
])('the line under a task with %j by %j', (fields, author, meta) => {
  // Each row overrides only the fields it is about; the start time of the first row comes from the
  // sample itself.
  const task = sampleEntry({ recordType: 'TASK', ...fields });
  expect(kidTaskMeta(task, author, now, 'Europe/Moscow')).toEqual(meta);
});

test.each([
  [3, false, 0, 'Ещё 3 звезды'],
  [10, false, 100, 'Ещё 10 звёзд · 100 отложено'],
  [0, false, 100, 'Хватает!'],
  // The request reserves its price, so stars seem to be lacking again.
  [8, true, 8, 'Просьба у взрослых — ждём ответа'],
])('%i stars short, asked: %s, %i held', (shortfall, hasAsked, held, status) => {
  expect(goalStatus(shortfall, hasAsked, held)).toBe(status);
});
