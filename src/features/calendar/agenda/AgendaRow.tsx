/*
 * Turns one calendar entry into a row of the agenda: `agendaRowView` words it for the given day,
 * and `EntryRow` draws the result.
 */
import { memo } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { wallFromDayKey } from '@/time/wallDate';
import { EntryRow } from '@/ui/records/EntryRow';
import type { Members } from '@/ui/records/entryPeople';
import { agendaRowView } from '../model/agendaRowView';

type Props = {
  entry: CalendarEntry;
  /** Key of the day under which the row is listed. */
  dayKey: string;
  isToday: boolean;
  members: Members;
  conflict: boolean;
  timeZone: string;
};

/**
 * `memo` compares props shallowly, so the day comes as a string: a new `WallDate` object on each
 * render would defeat it.
 */
export const AgendaRow = memo(function AgendaRow(props: Props) {
  const { entry, dayKey, isToday, members, conflict, timeZone } = props;
  const day = wallFromDayKey(dayKey);
  const { time, end, meta, done } = agendaRowView(entry, conflict, { timeZone }, day, isToday);

  return (
    <EntryRow
      entry={entry}
      members={members}
      time={time}
      timeSub={end || undefined}
      meta={meta}
      isAlert={conflict}
      done={done}
    />
  );
});
