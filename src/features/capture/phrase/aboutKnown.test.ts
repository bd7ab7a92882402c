/*
 * Checks which phrases isAboutKnown links to a small fixed calendar, with today set to Wednesday,
 * 5 March 2025. A phrase must be news, name a record by the stem of its title and fit that
 * record's day and status.
 */
import { sampleEntry } from '@/time/sampleEntry';
import { isAboutKnown } from './aboutKnown';

const march = (day: number) => ({ year: 2025, month: 3, day });
const family = { members: [], timeZone: 'Europe/Moscow', today: march(5) };
const records = [
  sampleEntry({ title: 'Сантехник', startsAt: '2025-03-06T07:00:00Z' }),
  sampleEntry({ title: 'Дача', startsAt: '2025-03-08T07:00:00Z' }),
  sampleEntry({ title: 'Школьное собрание', startsAt: '2025-03-11T15:00:00Z' }),
  sampleEntry({ title: 'Стрижка', startsAt: '2025-03-07T07:00:00Z', status: 'CANCELLED' }),
];

// With a null day, a record from today on will do. «Верни» looks only among cancelled records: it
// finds the haircut of 7 March, but not the plumber in «верни сантехнику ключ».
test.each([
  ['сантехник завтра не придёт', march(6), true],
  ['сантехник в пятницу не придёт', march(7), false],
  ['няня завтра не придёт', march(6), false],
  ['сантехник завтра придёт позже', march(6), false],
  ['завтра нет сантехника', march(6), true],
  ['в субботу дачи нет', march(8), true],
  ['сантехник на час позже', null, true],
  ['в пятницу сантехник на час позже', march(7), false],
  ['завтра няни нет', march(6), false],
  ['собрания во вторник не будет, учитель заболел', march(11), true],
  ['верни стрижку', null, true],
  ['верни сантехнику ключ', null, false],
])('«%s» on %j is about a record of the calendar: %s', (phrase, day, isKnown) => {
  expect(isAboutKnown(phrase, { kind: 'event', day }, records, family)).toBe(isKnown);
});
