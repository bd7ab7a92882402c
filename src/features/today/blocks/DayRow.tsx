import { router } from 'expo-router';
import { memo } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { useThemeColor } from '@/design';
import { recordTimeOf } from '@/time/recordTiming';
import { wallFromDayKey } from '@/time/wallDate';
import { entryPeople, type Members } from '@/ui/records/entryPeople';
import { RecordMarks } from '@/ui/records/RecordMarks';
import { RecordRow } from '@/ui/records/RecordRow';
import { marksA11y } from '@/ui/records/recordTraits';
import { recordRoute } from '@/ui/screen/cardRoutes';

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
  const { tertiaryLabel } = useThemeColor();
  const { time, note } = recordTimeOf(entry, wallFromDayKey(dayKey), { timeZone });
  const meta = alert ?? [note, entry.location].filter(Boolean).join(' · ');

  return (
    <RecordRow
      title={entry.title}
      titleLines={2}
      marks={<RecordMarks entry={entry} size={12} color={tertiaryLabel} />}
      meta={meta}
      metaTone={alert ? 'conflict' : 'quiet'}
      time={time || undefined}
      people={entryPeople(entry, members)}
      accessibilityLabel={[entry.title, time, meta].filter(Boolean).join(', ') + marksA11y(entry)}
      // Unlike `push`, a double tap opens one card.
      onPress={() => router.navigate(recordRoute(entry.id))}
    />
  );
});
