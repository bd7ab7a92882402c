import type { UseQueryResult } from '@tanstack/react-query';
import { StyleSheet } from 'react-native';
import { useConnectivity } from '@/data/offline/connectivity';
import { spacing } from '@/design';
import { RecordRow } from '@/ui/records/RecordRow';
import { ActionChip, GroupCard } from '@/ui/sheet/kit';

type Query = Pick<UseQueryResult, 'errorUpdateCount' | 'isFetching' | 'refetch'>;

/** By count, since a query clears its error during a retry, and the month would move up and down. */
export function useHasFailed({ errorUpdateCount }: Query): boolean {
  const { reach } = useConnectivity();
  return reach === 'offline' || errorUpdateCount > 0;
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
