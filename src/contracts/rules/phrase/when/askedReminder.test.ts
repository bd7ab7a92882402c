/*
 * Checks how a request for a reminder is parted from the phrase it belongs to, both within a whole
 * phrase and in the text after «напомни». Reminders are counted in minutes before the event.
 */
import { reminderFirst, splitReminder } from './askedReminder';

// Wednesday, 5 March 2025, noon.
const moment = { now: new Date('2025-03-05T09:00:00Z'), timeZone: 'Europe/Moscow' };

// An empty list means that no reminder is wanted, null that none was specified, and 0 the moment
// itself. Negative values fit a clock time on a day before or on the event's own: Thursday at 12
// for Friday is -(1440 + 720 + 1) = -2161.
test.each<[phrase: string, rest: string, reminders: number[] | null]>([
  ['стоматолог завтра в 17 напомни за 2 часа', 'стоматолог завтра в 17', [120]],
  ['концерт в субботу в 15, напомни за день и за час', 'концерт в субботу в 15', [1440, 60]],
  ['врач напомни за час завтра в 10', 'врач, завтра в 10', [60]],
  ['врач завтра в 9 напомни вечером', 'врач завтра в 9', [-2581]],
  ['врач завтра в 9 напомни утром', 'врач завтра в 9', [-481]],
  ['сдать отчёт в пятницу, напомни в четверг в 12', 'сдать отчёт в пятницу', [-2161]],
  ['собрание завтра в 18 без напоминаний', 'собрание завтра в 18', []],
  ['завтра в 10 врач, напомни мне', 'завтра в 10 врач', null],
  ['полить цветы, напомни завтра в 9', 'полить цветы, завтра в 9', [0]],
])('the reminder is split off from «%s»', (phrase, rest, reminders) => {
  expect(splitReminder(phrase, moment)).toEqual({ rest, reminders });
});

// Here «напомни» is followed by a person and a task, not by a time.
test.each(['врач завтра в 10', 'каток в субботу в 12 напомни Лизе взять коньки'])(
  '«%s» contains no reminder to split off',
  (phrase) => {
    expect(splitReminder(phrase, moment)).toBeNull();
  },
);

test('after «напомни», the reminder may stand at either end of the text', () => {
  expect(reminderFirst('за неделю про отпуск 1 июля')).toEqual({
    rest: 'про отпуск 1 июля',
    reminders: [10_080],
  });
  expect(reminderFirst('за час английский завтра в 17')).toEqual({
    rest: 'английский завтра в 17',
    reminders: [60],
  });
  // «До поезда» needs the words before it, so the text stays whole though the reminder is read.
  const train = 'за 2 часа до поезда завтра в 20';
  expect(reminderFirst(train)).toEqual({ rest: train, reminders: [120] });
  expect(reminderFirst('про отпуск 1 июля за неделю').reminders).toEqual([10_080]);
  // This week is what is paid for, not how early to remind.
  expect(reminderFirst('завтра в 9 заплатить за неделю').reminders).toEqual([0]);
  expect(reminderFirst('завтра в 9 полить цветы').reminders).toEqual([0]);
});
