import { memo } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { recordTimeOf } from '@/time/recordTiming';
import { wallFromDayKey } from '@/time/wallDate';
import { EntryRow } from '@/ui/records/EntryRow';
import type { Members } from '@/ui/records/entryPeople';

type Props = {
  entry: CalendarEntry;
  /** The day under which the row is listed. A record that began earlier says so. */
  dayKey: string;
  /** Shown in place of the record's own details. */
  alert?: 'накладка' | 'просрочено';
  members: Members;
  timeZone: string;
};

/** Memoised: its texts don't depend on the current minute, so only a changed row re-renders. */
export const DayRow = memo(function DayRow({ entry, dayKey, alert, members, timeZone }: Props) {
  const { time, note } = recordTimeOf(entry, wallFromDayKey(dayKey), { timeZone });
  const meta = alert ?? [note, entry.location].filter(Boolean).join(' · ');
  return <EntryRow entry={entry} members={members} time={time} meta={meta} isAlert={!!alert} />;
});
