import { memo } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { recordTimeOf } from '@/time/recordTiming';
import { wallFromDayKey } from '@/time/wallDate';
import { EntryRow } from '@/ui/records/EntryRow';
import type { Members } from '@/ui/records/entryPeople';

type Props = {
  entry: CalendarEntry;
  /** Of the day under which it is listed: what began earlier says so. */
  dayKey: string;
  /** Says what is wrong, in place of the record's own details. */
  alert?: 'накладка' | 'просрочено';
  members: Members;
  timeZone: string;
};

/** A minute that passes changes none of its words: only a row of which something is new is drawn. */
export const DayRow = memo(function DayRow({ entry, dayKey, alert, members, timeZone }: Props) {
  const { time, note } = recordTimeOf(entry, wallFromDayKey(dayKey), { timeZone });
  const meta = alert ?? [note, entry.location].filter(Boolean).join(' · ');
  return <EntryRow entry={entry} members={members} time={time} meta={meta} isAlert={!!alert} />;
});
