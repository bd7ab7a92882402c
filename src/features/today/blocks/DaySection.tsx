/*
 * Lists entries as rows in a card under a heading, handing the day, members and time zone on to
 * every row unchanged.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { spacing } from '@/design';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { DayRow } from './DayRow';

type Row = ComponentProps<typeof DayRow>;

type Props = Pick<Row, 'dayKey' | 'members' | 'timeZone'> & {
  title: string;
  entries: readonly CalendarEntry[];
  /**
   * Asked once per entry by its id. Without it, or when it returns undefined, the row shows its
   * own details.
   */
  alertOf?: (id: string) => Row['alert'];
};

/** A day's records under a heading. Renders nothing if there are none. */
export function DaySection({ title, entries, alertOf, ...day }: Props) {
  // Callers can pass an empty list and get no stray heading or empty card.
  if (entries.length === 0) return null;
  return (
    <View style={styles.section}>
      <SectionHeader label={title} />
      <GroupCard>
        {entries.map((entry) => (
          <DayRow key={entry.id} entry={entry} alert={alertOf?.(entry.id)} {...day} />
        ))}
      </GroupCard>
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: spacing.sm } });
