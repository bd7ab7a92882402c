/*
 * Checks the wording of the focus card: its time, its spoken label, its place line, and how the
 * eyebrow and title break into lines. The cases are tables of input and expected text, built on
 * one fixed day, one zone and two members, so the results don't depend on the clock.
 */
import { describe, expect, test } from 'vitest';
import type { CalendarEntry } from '@/contracts/calendar';
import { sampleEntry } from '@/time/sampleEntry';
import { eyebrowLines, focusA11y, focusPlace, focusTime, titleRoom } from './focusWords';

const MOSCOW = 'Europe/Moscow';
const TODAY = { year: 2025, month: 3, day: 3 };
const members = new Map([
  ['anna', { displayName: 'Анна', colorKey: 0 }],
  ['leva', { displayName: 'Лёва', colorKey: 2 }],
]);

/**
 * Moscow is three hours ahead of UTC, so this is 10:00 there.
 */
const at = { startsAt: '2025-03-03T07:00:00Z' };
/**
 * 21:00 UTC on 2 March is midnight in Moscow, the very start of `TODAY`.
 */
const allDay = { startsAt: '2025-03-02T21:00:00Z', allDay: true };

describe('the time on the focus card', () => {
  test.each<[Partial<CalendarEntry>, string, string]>([
    [at, '10:00', 'дальше · через 1 ч: Врач, 10:00'],
    [{ startsAt: '2025-03-02T19:00:00Z' }, 'вчера', 'дальше · через 1 ч: Врач, вчера'],
    [allDay, 'весь день', 'дальше · через 1 ч: Врач, весь день'],
    [{ ...allDay, recordType: 'TASK' }, '', 'дальше · через 1 ч: Врач'],
    [
      { ...at, location: 'Лесная', participantIds: ['leva'], visibility: 'PRIVATE' },
      '10:00',
      'дальше · через 1 ч: Врач, 10:00, Лесная, Лёва, личное',
    ],
  ])('%j: «%s»', (given, time, spoken) => {
    const entry = sampleEntry({ title: 'Врач', ...given });
    // The eyebrow is fixed, which is why «через 1 ч» comes back in each row whatever the start
    // time. Only its lower case is tested here.
    const focus = { entry, mode: 'next', eyebrow: 'ДАЛЬШЕ · ЧЕРЕЗ 1 Ч', progress: 0.8 } as const;
    expect(focusTime(entry, TODAY, MOSCOW)).toBe(time);
    expect(focusA11y(focus, TODAY, MOSCOW, members)).toBe(spoken);
  });
});

// An empty place counts like a missing one and gives way to the participants. The id `gone` isn't
// among the members, so it leaves no name and no stray comma.
test.each<[Partial<CalendarEntry>, string]>([
  [{ location: 'Лесная, 12', participantIds: ['anna'] }, 'Лесная, 12'],
  [{ location: '', participantIds: ['leva', 'gone', 'anna'] }, 'Лёва, Анна'],
  [{ location: null, participantIds: ['gone'] }, ''],
])('the place line of %j: «%s»', (given, place) => {
  expect(focusPlace(sampleEntry(given), members)).toBe(place);
});

// «ДАЛЬШЕ · ЧЕРЕЗ 45 МИН» has 6 + 3 + 12 = 21 letters: it stays whole with room for 21 and breaks
// with room for 19.
test.each([
  [32, 'ДАЛЬШЕ · ЧЕРЕЗ 25 МИН · ПОРА ВЫХОДИТЬ', ['ДАЛЬШЕ · ЧЕРЕЗ 25 МИН', 'ПОРА ВЫХОДИТЬ']],
  [19, 'ДАЛЬШЕ · ЧЕРЕЗ 45 МИН', ['ДАЛЬШЕ', 'ЧЕРЕЗ 45 МИН']],
  [21, 'ДАЛЬШЕ · ЧЕРЕЗ 45 МИН', ['ДАЛЬШЕ · ЧЕРЕЗ 45 МИН']],
  [10, 'ПРОСРОЧЕНО', ['ПРОСРОЧЕНО']],
])('with room for %i letters, «%s» breaks only between its parts', (room, eyebrow, lines) => {
  expect(eyebrowLines(eyebrow, room).replaceAll('\u00A0', ' ').split('\n')).toEqual(lines);
});

// «День рождения бабушки» can break into 4 and 16 letters or into 13 and 7. The longer line
// counts, so the best break needs 13.
test.each([
  ['Стоматолог', 10],
  ['День рождения бабушки', 13],
  ['Родительское собрание в музыкальной школе', 21],
])('«%s» fits on two lines of %i letters', (title, room) => {
  expect(titleRoom(title)).toBe(room);
});
