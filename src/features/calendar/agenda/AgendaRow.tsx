import { router } from 'expo-router';
import { memo } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { useThemeColor } from '@/design';
import { wallFromDayKey } from '@/time/wallDate';
import { entryPeople, type Members } from '@/ui/records/entryPeople';
import { RecordMarks } from '@/ui/records/RecordMarks';
import { RecordRow } from '@/ui/records/RecordRow';
import { marksA11y } from '@/ui/records/recordTraits';
import { recordRoute } from '@/ui/screen/cardRoutes';
import { agendaRowView } from '../model/agendaRowView';

type Props = {
  entry: CalendarEntry;
  /** Of the day under which it is listed. */
  dayKey: string;
  members: Members;
  conflict: boolean;
  timeZone: string;
};

export const AgendaRow = memo(function AgendaRow(props: Props) {
  const { entry, dayKey, members, conflict, timeZone } = props;
  const { tertiaryLabel } = useThemeColor();
  const day = wallFromDayKey(dayKey);
  const { time, end, meta, done } = agendaRowView(entry, conflict, { timeZone }, day);

  return (
    <RecordRow
      title={entry.title}
      titleLines={2}
      marks={<RecordMarks entry={entry} size={12} color={tertiaryLabel} />}
      meta={meta}
      metaTone={conflict ? 'conflict' : 'quiet'}
      time={time || undefined}
      timeSub={end || undefined}
      people={entryPeople(entry, members)}
      done={done}
      accessibilityLabel={[entry.title, time, meta].filter(Boolean).join(', ') + marksA11y(entry)}
      // Unlike `push`, a double tap opens one card.
      onPress={() => router.navigate(recordRoute(entry.id))}
    />
  );
});
