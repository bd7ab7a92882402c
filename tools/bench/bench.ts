import { parseWhenText } from '@/contracts/rules/phrase/parseWhenText';
import { occurrencesAfter } from '@/contracts/rules/repeats';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { measure } from './measure';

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
  // A digit at the end makes every phrase new, as every keystroke does.
  parseWhenText(`${PHRASES[round % PHRASES.length]} ${round % 1000}`, { now, timeZone });
});

const HOUR = 3_600_000;
const YEAR = 8766 * HOUR;
measure('zoned parts of an instant', (round) => {
  getZonedParts(now.getTime() + ((round * HOUR) % YEAR), timeZone);
});

const swimming = { weekdays: [2, 4], cadence: null, endsOn: null, timeMinutes: 1080 };
measure('a year of a weekly series', () => {
  occurrencesAfter(swimming, now, now.getTime() + YEAR, timeZone);
});
