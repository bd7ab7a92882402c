/*
 * Turns a calendar entry into a `RecordRow`. The people found in `members` supply both the dots
 * and the names in the spoken label, so the two agree. The caller words `time` and `meta`; a press
 * navigates by the entry's id alone.
 */
import { router } from 'expo-router';
import type { ComponentProps } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { useThemeColor } from '@/design';
import { recordRoute } from '@/ui/screen/cardRoutes';
import { entryPeople, type Members } from './entryPeople';
import { RecordMarks } from './RecordMarks';
import { RecordRow } from './RecordRow';
import { spokenRecord } from './spokenRecord';

type Props = Pick<ComponentProps<typeof RecordRow>, 'timeSub' | 'done'> & {
  entry: CalendarEntry;
  members: Members;
  /**
   * An empty string means no time: the row then gets `undefined` and leaves out the time column.
   */
  time: string;
  /**
   * Parts joined with « · » are split for the spoken label, so a location that is also in here is
   * said once.
   */
  meta: string;
  /** `meta` says what is wrong. */
  isAlert: boolean;
};

/** A record in the list of a day. Opens the record's card. */
export function EntryRow({ entry, members, time, meta, isAlert, ...more }: Props) {
  const { tertiaryLabel } = useThemeColor();
  const people = entryPeople(entry, members);
  return (
    <RecordRow
      title={entry.title}
      titleLines={2}
      marks={<RecordMarks entry={entry} size={12} color={tertiaryLabel} />}
      meta={meta}
      metaTone={isAlert ? 'conflict' : 'quiet'}
      time={time || undefined}
      people={people}
      accessibilityLabel={spokenRecord({
        title: entry.title,
        when: time,
        details: [meta, entry.location, more.done && 'сделано'],
        people,
        stars: entry.rewardStars,
        marks: entry,
      })}
      onPress={() => router.navigate(recordRoute(entry.id))}
      {...more}
    />
  );
}
