/*
 * Chooses a record's day from a rail of tiles, with a date sheet for days the rail lacks. The
 * selected day belongs to the parent; only the sheet's visibility and the day the form opened with
 * are kept here. Each day is sorted into one of three places: a tile before today, a tile of the
 * rail, or the last tile, which also opens the sheet.
 */
import { useMemo, useState } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { isFarAhead } from '@/contracts/rules/needsYear';
import { dayMonthShort } from '@/time/labels';
import { dayRail } from '@/time/recordForm/busy';
import { spokenDay } from '@/time/spokenDay';
import { addWallDays, dayKey, type WallDate } from '@/time/wallDate';
import { typesetNarrow } from '@/ui/typeset';
import type { FormMembers } from '../members';
import { FieldSection } from '../pieces/FieldSection';
import { WhenSheet } from '../when/WhenSheet';
import { DayRail } from './DayRail';

/**
 * How far back the sheet's earliest day lies, counted from today.
 */
const MAX_DAYS_BACK = 366;

type Props = {
  day: WallDate | null;
  today: WallDate;
  timeZone: string;
  members: FormMembers;
  entries: readonly CalendarEntry[];
  /** A task can do without a day. */
  optional?: boolean;
  gutter?: number;
  onChange: (day: WallDate | null) => void;
};

export function DayField({
  day,
  today,
  timeZone,
  members,
  entries,
  optional,
  gutter,
  onChange,
}: Props) {
  const [isPicking, setPicking] = useState(false);
  // With `useMemo`, because the compiler would recreate every tile whenever the day changes.
  const chips = useMemo(() => dayRail(today, entries, timeZone), [today, entries, timeZone]);
  const selectedKey = day && dayKey(day);
  // An overdue task's first day stays on offer, or the tiles would shift under the finger.
  const [firstDay] = useState(day);
  // The current day comes first, so another past day picked in the sheet takes over the tile. If
  // an overdue task is moved to today, `day` fails the test and `firstDay` keeps its tile, now
  // unselected. The comparison relies on keys that sort by date.
  const past = [day, firstDay].find((one) => one && dayKey(one) < dayKey(today));
  // Comparing objects is enough, because `find` returns `day` itself whenever that lies in the
  // past.
  const isPast = day !== null && day === past;
  // Neither past nor on the rail: the last tile then carries the date instead of its usual words.
  const isLater = day !== null && !isPast && !chips.some(({ key }) => key === selectedKey);

  // Unlike a new record's, the day of an overdue task needs no year, unless it is long ago.
  const isFar = (one: WallDate) => isFarAhead(one, today) || isFarAhead(today, one);
  const labelOf = (one: WallDate) =>
    typesetNarrow(dayMonthShort(one, isFar(one) ? null : one.year));
  const spokenOf = (one: WallDate) => spokenDay(one, { isYearTold: isFar(one) });

  // The order here is the order on screen: no deadline first, then the past day.
  const leading = [];
  if (optional) {
    leading.push({ label: 'Без срока', selected: day === null, onPress: () => onChange(null) });
  }
  if (past) {
    leading.push({
      label: labelOf(past),
      spoken: spokenOf(past),
      selected: isPast,
      onPress: () => onChange(past),
    });
  }

  return (
    <FieldSection label="День">
      <DayRail
        chips={chips}
        selectedKey={selectedKey}
        members={members}
        gutter={gutter}
        onPick={({ wall }) => onChange(wall)}
        leading={leading}
        other={{
          label: isLater ? labelOf(day) : 'Другой день',
          spoken: isLater ? `Другой день: ${spokenOf(day)}` : undefined,
          selected: isLater,
          onPress: () => setPicking(true),
        }}
      />
      <WhenSheet
        visible={isPicking}
        timeZone={timeZone}
        date={day}
        time={null}
        dateOnly={{ title: 'День', minDate: addWallDays(today, -MAX_DAYS_BACK) }}
        onChange={({ date }) => onChange(date)}
        onClose={() => setPicking(false)}
      />
    </FieldSection>
  );
}
