/*
 * Checks that the labels name the day in the given time zone, with cases close to midnight.
 */
import { expect, test } from 'vitest';
import { purchaseAddedLabel, purchaseForRecordLabel } from './purchaseLabels';

const now = new Date('2026-03-04T09:00:00Z');

// Moscow is three hours ahead of UTC: 20:59Z is 23:59 on 3 March, and 21:00Z is already 4 March,
// the day of now.
test.each([
  ['2026-03-03T20:59:00Z', 'Мама', 'Мама · добавлено вчера'],
  ['2026-03-03T21:00:00Z', undefined, 'Покупка добавлена сегодня'],
])('the label of a purchase added at %s by %s', (createdAt, author, label) => {
  expect(purchaseAddedLabel({ createdAt }, author, now, 'Europe/Moscow')).toBe(label);
});

// 15:00Z is 18:00 on the 13th in Moscow, but 01:00 on the 14th in Vladivostok.
test.each([
  [null, 'Europe/Moscow', 'к записи «Поход»'],
  ['2026-03-13T15:00:00Z', 'Europe/Moscow', 'к записи «Поход» · 13.03'],
  ['2026-03-13T15:00:00Z', 'Asia/Vladivostok', 'к записи «Поход» · 14.03'],
])('the label of a purchase for a record at %s in %s', (startsAt, timezone, label) => {
  expect(purchaseForRecordLabel({ title: 'Поход', startsAt, timezone })).toBe(label);
});
