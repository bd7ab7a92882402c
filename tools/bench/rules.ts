/*
 * Times five calculations on phrases, time zones, repeats and the Today model, each in a `measure`
 * call of its own. The present moment is fixed and the entries are computed, so every run gets the
 * same input. Whatever is built outside a callback isn't timed. Callbacks that take the round
 * number use it to vary their input.
 */
import { parseWhenText } from '@/contracts/rules/phrase/when/parseWhenText';
import { occurrencesAfter } from '@/contracts/rules/repeats';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { readPhrase } from '@/features/capture/phrase/readPhrase';
import { sampleEntry } from '@/time/sampleEntry';
import { buildTodayModel } from '@/time/todayModel';
import { dayRange } from '@/time/wallDate';
import { measure } from './measure';

/**
 * 10:00 on a Wednesday in Moscow, which is three hours ahead of UTC.
 */
const now = new Date('2025-03-05T07:00:00Z');
const timeZone = 'Europe/Moscow';

const PHRASES = [
  'купить молоко и хлеб для бабушки завтра вечером',
  'забрать Машу с танцев в пятницу в 18:30',
  'записать сына к врачу через неделю в среду',
  'сдать деньги на экскурсию до 10-го в школе',
  'позвонить маме и спросить рецепт пирога с капустой',
];
measure('a phrase of eight words', (round) => {
  // The number at the end makes every phrase a new one, as every keystroke does.
  parseWhenText(`${PHRASES[round % PHRASES.length]} ${round % 1000}`, { now, timeZone });
});

/**
 * Aliases and roles go by position: «Лев», at 2, gets «Лёва» and is a child, as are those at 3 and
 * 4.
 */
const eight = ['Анна', 'Андрей', 'Лев', 'Ася', 'Павел', 'Игорь', 'Любовь', 'Мария'].map(
  (name, at) => ({
    id: name,
    displayName: name,
    aliases: [['мама', 'папа', 'Лёва', 'дочка', 'Паша', 'дедушка', 'бабушка', 'Маша'][at] ?? ''],
    role: at < 2 || at > 4 ? ('ADULT' as const) : ('CHILD' as const),
  }),
);
const LINES = [
  'каждый вторник и четверг в 17 отвезти Льва на футбол',
  'завтра 10 врач с Асей и бабушкой, взять её полис',
  'напомни в пятницу вечером в 7 позвонить дедушке про дачу',
];
// The number is joined to the last word, so the word count stays the same. With 3 lines and 1,000
// numbers, a text returns only after 3,000 rounds.
measure('ten words for a family of eight', (round) => {
  readPhrase(`${LINES[round % LINES.length]}${round % 1000}`, { now, timeZone, members: eight });
});

const HOUR = 3_600_000;
/**
 * 365.25 days of 24 hours.
 */
const YEAR = 8766 * HOUR;
measure('zoned parts of an instant', (round) => {
  getZonedParts(now.getTime() + ((round * HOUR) % YEAR), timeZone);
});

const swimming = { weekdays: [2, 4], cadence: null, endsOn: null, timeMinutes: 1080 };
measure('a year of a weekly series', () => {
  occurrencesAfter(swimming, now, now.getTime() + YEAR, timeZone);
});

const DAY = 24 * HOUR;
const today = dayRange({ year: 2025, month: 3, day: 5 }, { timeZone });
const family = ['anna', 'kostya', 'lev', 'masha'];
/**
 * Modulo the 2,880 minutes of two days, a step of 7,919 minutes is one of 2,159. That shares no
 * factor with 2,880, so no two of the 1,000 entries start at the same minute.
 */
const entries = Array.from({ length: 1000 }, (_, number) => {
  // Odd steps scatter the starts over both days.
  const start = today.from.getTime() + ((number * 7919 * 60_000) % (2 * DAY));
  const isTask = number % 3 === 0;
  // The slice takes exactly one person. Entry 6, for example, is a task without an end, for 'lev'.
  return sampleEntry({
    id: `record-${number}`,
    recordType: isTask ? 'TASK' : 'EVENT',
    startsAt: new Date(start).toISOString(),
    endsAt: isTask ? null : new Date(start + HOUR).toISOString(),
    participantIds: family.slice(number % 4, (number % 4) + 1),
  });
});
measure('the Today model from 1,000 records', () => {
  buildTodayModel({ entries, now, timeZone, todayStart: today.from, tomorrowStart: today.to });
});
