/*
 * Checks how a note's text is divided into a task's title and description, and how a due choice
 * becomes a start, an all-day flag and a label. The due cases use two different zones, so a mix-up
 * of them would change the expected instants.
 */
import { expect, test } from 'vitest';
import {
  customDueLabel,
  noteTaskDueAllDay,
  noteTaskDueStartsAt,
  taskDraftFromNote,
  taskWords,
} from './taskFromNote';

const letters = (count: number) => 'я'.repeat(count);

test.each([
  ['\n Позвонить в ЖЭК \n\n до обеда ', 'Позвонить в ЖЭК', 'до обеда'],
  [letters(200), letters(200), null],
  [`${letters(250)}\nещё `, `${letters(199)}…`, `${letters(250)}\nещё`],
  [`${letters(198)} конец`, `${letters(198)}…`, `${letters(198)} конец`],
  [`${letters(198)}🎂🎂`, `${letters(198)}…`, `${letters(198)}🎂🎂`],
])('title and description from note %#', (text, title, description) => {
  // A title has 200 characters at most. A longer line is cut and ends in «…», without a space
  // before it or half an emoji, and the description then keeps the whole text.
  expect(taskDraftFromNote(text)).toEqual({ title, description });
});

test.each([
  ['Купить кеды\n36', null, 'Купить кеды', '36'],
  ['Купить кеды Лёве\n36', null, 'Купить кеды Лёве', '36'],
  ['Купить кеды\n36 или 37', ' Кеды ', 'Кеды', '36 или 37'],
  ['Купить кеды Лёве\n36', 'Кеды', 'Кеды', 'Купить кеды Лёве\n36'],
])('title and description of %j, typed title %j', (text, typedTitle, title, description) => {
  // The second argument is the first line as it was when the sheet opened. In the last case it has
  // since become «Купить кеды Лёве», so the typed title doesn't push it out of the description.
  expect(taskWords(text, 'Купить кеды', typedTitle)).toEqual({ title, description });
});

const today = { year: 2026, month: 2, day: 28 };
const date = { year: 2026, month: 3, day: 7 };
const time = { hour: 15, minute: 30 };
/**
 * All-day dues start at midnight in the member's zone, 21:00 UTC of the day before; 15:30 is taken
 * in Vladivostok, which gives 05:30 UTC.
 */
const zones = { timeZone: 'Asia/Vladivostok', memberZone: 'Europe/Moscow' };

test.each([
  ['none', { date, time }, null, true, 'Другая дата'],
  ['today', { date, time }, '2026-02-27T21:00:00.000Z', true, 'Другая дата'],
  ['tomorrow', { date, time }, '2026-02-28T21:00:00.000Z', true, 'Другая дата'],
  ['custom', { date, time: null }, '2026-03-06T21:00:00.000Z', true, '7.03'],
  ['custom', { date, time }, '2026-03-07T05:30:00.000Z', false, '7.03, 15:30'],
  [
    'custom',
    { date: { ...date, year: 2027 }, time: null },
    '2027-03-06T21:00:00.000Z',
    true,
    '7.03.2027',
  ],
] as const)('due %s with %j', (due, custom, startsAt, allDay, label) => {
  expect(noteTaskDueStartsAt(due, custom, today, zones)).toBe(startsAt);
  expect(noteTaskDueAllDay(due, custom)).toBe(allDay);
  expect(customDueLabel(due, custom, today)).toBe(label);
});
