/*
 * Checks how daysAsked turns a Russian question and a moment into a range of days, with the clock
 * fixed by the `now` of each case. One table gives the first and last day expected, a second the
 * days left out between two named ones, and a third the questions whose days can't be read.
 * Results are compared as month and day in the same time zone the question was asked in.
 */
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { dayKeyOfInstant } from '@/time/wallDate';
import type { Heard } from '../words/heard';
import { daysAsked, namesUnreadDays } from './daysAsked';

/**
 * Has to agree with the +03:00 that `asked` puts on every moment, or the wall times below would
 * shift.
 */
const timeZone = 'Europe/Moscow';
const asked = (text: string, now: string) =>
  ({ text, norm: normalizePhrase(text), now: new Date(`${now}+03:00`), timeZone }) as Heard;

/** «03-05» */
const dateOf = (moment: number) => dayKeyOfInstant(moment, { timeZone }).slice(5);

/**
 * In this week the weekend is 6–7 March and the next Monday is 8 March.
 */
const THURSDAY = '2027-03-04T08:00';
const SUNDAY_EVENING = '2027-03-07T20:00';
/**
 * In UTC this is still 21:20 on 4 March, so «завтра» gives 03-06 only if today is counted in the
 * time zone.
 */
const MIDNIGHT = '2027-03-05T00:20';
const DECEMBER = '2026-12-29T09:00';
const JANUARY = '2027-01-05T09:00';

// Both dates are inclusive. A range under way is cut at today: «на неделе» runs from 1 to 7 March
// but starts at 03-04, and with «было» it ends there.
test.each([
  [THURSDAY, 'Что завтра?', '03-05', '03-05'],
  [THURSDAY, 'Что до субботы?', '03-04', '03-06'],
  [THURSDAY, 'Что с субботы?', '03-06', '04-05'],
  [THURSDAY, 'Что после выходных?', '03-08', '04-07'],
  [THURSDAY, 'Что с 6 по 8?', '03-06', '03-08'],
  [THURSDAY, 'Что 6–8 марта?', '03-06', '03-08'],
  [THURSDAY, 'Свободна завтра с 3 до 5?', '03-05', '03-05'],
  [THURSDAY, 'Что сегодня и завтра?', '03-04', '03-05'],
  [THURSDAY, 'Что в пт, сб и вс?', '03-05', '03-07'],
  [THURSDAY, 'Что с субботы по вторник?', '03-06', '03-09'],
  [THURSDAY, 'Что в субботу на следующей неделе?', '03-13', '03-13'],
  [THURSDAY, 'Что на следующей неделе?', '03-08', '03-14'],
  [THURSDAY, 'Что в ближайшие три дня?', '03-04', '03-07'],
  [THURSDAY, 'Что на неделе?', '03-04', '03-07'],
  [THURSDAY, 'Что в этом месяце?', '03-04', '03-31'],
  [THURSDAY, 'Что в апреле?', '04-01', '04-30'],
  [THURSDAY, 'Что вечером?', '03-04', '03-04'],
  [THURSDAY, 'Что было в среду?', '03-03', '03-03'],
  [THURSDAY, 'Что было в пятницу?', '02-26', '02-26'],
  [THURSDAY, 'Что было на выходных?', '02-27', '02-28'],
  [THURSDAY, 'Что было 31 декабря?', '12-31', '12-31'],
  [THURSDAY, 'Что было на этой неделе?', '03-01', '03-04'],
  [SUNDAY_EVENING, 'Что на выходных?', '03-13', '03-14'],
  [SUNDAY_EVENING, 'Что было на выходных?', '03-06', '03-07'],
  [SUNDAY_EVENING, 'Что до выходных?', '03-07', '03-13'],
  [SUNDAY_EVENING, 'Что после выходных?', '03-08', '04-07'],
  [SUNDAY_EVENING, 'Что на неделе?', '03-07', '03-14'],
  [MIDNIGHT, 'Что завтра?', '03-06', '03-06'],
  [DECEMBER, 'Что с 3 по 8 января?', '01-03', '01-08'],
  [DECEMBER, 'Что с 30 декабря по 8 января?', '12-30', '01-08'],
  [DECEMBER, 'Что до нового года?', '12-29', '12-31'],
  [JANUARY, 'Что с 3 по 8 января?', '01-05', '01-08'],
  [JANUARY, 'Что с 30 декабря по 8 января?', '01-05', '01-08'],
])('on %s, «%s» means %s to %s', (now, question, first, last) => {
  const days = daysAsked(asked(question, now));
  // `to` is exclusive, so one millisecond less falls on the last day.
  expect(days && [days.from, days.to - 1].map(dateOf)).toEqual([first, last]);
});

test.each([
  ['Что в пятницу и в понедельник?', '03-06', '03-07'],
  ['Что на выходных и в среду?', '03-08', '03-09'],
])('«%s» leaves out %s to %s', (question, first, last) => {
  // Without `except` the zeros give 01-01 twice, so the comparison fails instead of the
  // destructuring.
  const { from = 0, to = 0 } = daysAsked(asked(question, THURSDAY))?.except ?? {};
  expect([from, to - 1].map(dateOf)).toEqual([first, last]);
});

test.each(['Что на каникулах?', 'Свободна ли я летом?', 'Что в питницу?'])(
  '«%s» names days that can’t be read',
  (question) => {
    const heard = asked(question, THURSDAY);
    // Null alone would also fit a question that names no day at all; the second value tells the
    // two apart.
    expect([daysAsked(heard), namesUnreadDays(heard.norm)]).toEqual([null, true]);
  },
);
