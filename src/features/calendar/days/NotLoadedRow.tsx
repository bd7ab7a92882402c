import type { UseQueryResult } from '@tanstack/react-query';
import { StyleSheet } from 'react-native';
import { useConnectivity } from '@/data/offline/connectivity';
import { spacing } from '@/design';
import { RecordRow } from '@/ui/records/RecordRow';
import { ActionChip, GroupCard } from '@/ui/sheet/kit';

type Query = Pick<UseQueryResult, 'errorUpdateCount' | 'failureCount' | 'isFetching' | 'refetch'>;

/**
 * Whether the records couldn't be loaded. The row pushes the month down, so it appears as early as
 * possible, before the last attempt, and stays during a retry, which clears the query's error.
 */
export function useHasFailed({ errorUpdateCount, failureCount }: Query): boolean {
  const { reach } = useConnectivity();
  return reach === 'offline' || errorUpdateCount + failureCount > 0;
}

/** Above a month without records: on most phones, whatever is below it lies under the tab bar. */
export const NotLoadedRow = ({ query: { isFetching, refetch } }: { query: Query }) => (
  <GroupCard style={styles.card}>
    <RecordRow
      title="Записи не загрузились"
      titleLines={3}
      trailing={<ActionChip label="Повторить" disabled={isFetching} onPress={() => refetch()} />}
    />
  </GroupCard>
);

const styles = StyleSheet.create({ card: { marginTop: 14, marginHorizontal: spacing.md } });
