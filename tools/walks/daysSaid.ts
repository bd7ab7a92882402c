import { formatDate } from '@/contracts/rules/formats';
import { daysInMonth, mondayFirst, type WallDate } from '@/contracts/rules/zonedTime';
import { addWallDays, wallDateTimeToUtc, wallWeekday } from '@/time/wallDate';

/** What somebody says, and the days that can be meant, counted from today. */
export type DaysSaid = { said: string; meanings: readonly (readonly number[])[] };

const WEEKDAYS = [
  ['в понедельник', 'понедельника', 'понедельник'],
  ['во вторник', 'вторника', 'вторник'],
  ['в среду', 'среды', 'среду'],
  ['в четверг', 'четверга', 'четверг'],
  ['в пятницу', 'пятницы', 'пятницу'],
  ['в субботу', 'субботы', 'субботу'],
  ['в воскресенье', 'воскресенья', 'воскресенье'],
] as const;
const IN_MONTH =
  'январе феврале марте апреле мае июне июле августе сентябре октябре ноябре декабре'.split(' ');

/** All days from one to another. */
const span = (from: number, to = from) =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index);

/** The ways to say which days are meant, on this day. */
export function daysSaid(today: WallDate, hour: number): DaysSaid[] {
  const date = (day: number) => addWallDays(today, day);
  /** «5 марта» */
  const dateText = (day: number) =>
    formatDate(wallDateTimeToUtc(date(day), null, 'Europe/Moscow') ?? '', 'Europe/Moscow');
  const weekday = mondayFirst(wallWeekday(today));
  /** A Monday is a week away if today is one. */
  const next = (wanted: number) => ((wanted - weekday + 6) % 7) + 1;
  const sunday = 6 - weekday;
  const saturday = Math.max(0, sunday - 1);
  const monthEnd = daysInMonth(today.year, today.month) - today.day;
  const nextMonth = date(monthEnd + 1);
  const ofMonth = (day: number) => `${date(day).day}`;

  const days = (said: string, ...meanings: (readonly number[])[]) => ({ said, meanings });
  // At ten past midnight, «завтра» can be the day that has just begun.
  const fromToday = (said: string, ...meanings: number[][]) =>
    days(said, ...meanings, ...(hour < 4 ? meanings.map((one) => one.map((day) => day - 1)) : []));

  return [
    fromToday('сегодня', [0]),
    fromToday('завтра', [1]),
    fromToday('послезавтра', [2]),
    fromToday('через три дня', [3]),
    fromToday('через неделю', [7], span(sunday + 1, sunday + 7)),
    fromToday('сегодня и завтра', [0, 1]),
    fromToday('завтра и послезавтра', [1, 2]),
    fromToday('в ближайшие три дня', span(0, 2), span(0, 3), span(1, 3)),
    ...WEEKDAYS.flatMap(([on, until], index) => {
      const day = next(index);
      const isToday = day === 7;
      return [
        days(on, [day], ...(isToday ? [[0]] : [])),
        days(`до ${until}`, span(0, day - 1), span(0, day)),
      ];
    }),
    ...WEEKDAYS.slice(0, 5).map(([, from], index) => {
      const [to, day] = [WEEKDAYS[index + 2]?.[2], next(index)];
      // On a Thursday, «со среды по пятницу» can have begun.
      const begun = day < 5 ? [] : [span(day - 7, day - 5)];
      return days(
        `${/^[вс]/.test(from) ? 'со' : 'с'} ${from} по ${to}`,
        span(day, day + 2),
        ...begun,
      );
    }),
    // On a Thursday, Friday can be tomorrow or the one after that Wednesday.
    days(
      'в среду и в пятницу',
      [next(2), next(4)],
      [next(2), next(2) + 2],
      [next(2) % 7, next(4) % 7],
    ),
    ...[2, 3, 5, 9, 11].map((day) => days(dateText(day), [day])),
    ...[1, 4, 8].map((day) => days(`${ofMonth(day)} числа`, [day])),
    days(`до ${dateText(6)}`, span(0, 5), span(0, 6)),
    days(`с ${dateText(2)} по ${dateText(8)}`, span(2, 8)),
    ...(date(3).month === date(7).month
      ? [days(`с ${ofMonth(3)} по ${dateText(7)}`, span(3, 7))]
      : []),
    days('на выходных', span(saturday, sunday), ...(sunday === 0 ? [span(6, 7)] : [])),
    days('на следующих выходных', span(sunday + 6, sunday + 7)),
    days('на неделе', span(0, sunday), span(-weekday, sunday), span(0, 6), span(0, 7)),
    // On a Sunday, the new week can be meant.
    days(
      'на этой неделе',
      span(0, sunday),
      span(-weekday, sunday),
      ...(sunday === 0 ? [span(1, 7), span(0, 7)] : []),
    ),
    days('на следующей неделе', span(sunday + 1, sunday + 7)),
    days('до конца недели', span(0, sunday)),
    days('до конца месяца', span(0, monthEnd)),
    days(
      `в ${IN_MONTH[nextMonth.month - 1]}`,
      span(monthEnd + 1, monthEnd + daysInMonth(nextMonth.year, nextMonth.month)),
    ),
  ];
}
