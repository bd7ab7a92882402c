/*
 * Turns the selected day of one page into month or week cells. The records filed for that page's
 * span pass through a deferred value before they reach the cells, so a page can draw its days
 * before it has marks.
 */
import { memo, useDeferredValue } from 'react';
import { wallFromDayKey } from '@/time/wallDate';
import { monthCells, weekCells } from '../model/days';
import { pageSpan } from '../model/spans';
import type { Outlook } from '../Outlook';
import { NOTHING_FILED, useFiledDays } from '../useFiledDays';
import type { DaysProps } from './DayButton';
import { MonthGrid } from './MonthGrid';
import { WeekStrip } from './WeekStrip';

type Props = Outlook & Pick<DaysProps, 'onPick'>;

/** One month or one week. The days render at once, their marks in a deferred render. */
export const DayPage = memo(function DayPage(props: Props) {
  const { selectedKey, todayKey, isMonth, who, timeZone, members, onPick } = props;
  const selected = wallFromDayKey(selectedKey);
  const today = wallFromDayKey(todayKey);
  const filed = useFiledDays(pageSpan(selected, isMonth), who, timeZone);
  // The initial null makes the first render draw bare days; the filed records follow in a second
  // render at lower priority.
  const drawn = useDeferredValue(filed, null);
  const { buckets, conflicts } = drawn ?? NOTHING_FILED;
  // `isKnown` separates a day that is free from one whose records aren't drawn yet, as both have
  // empty entries.
  const days = { members, conflicts, isKnown: drawn !== null, onPick };

  return isMonth ? (
    <MonthGrid cells={monthCells(selected, today, buckets)} {...days} />
  ) : (
    <WeekStrip cells={weekCells(selected, today, buckets)} {...days} />
  );
});
