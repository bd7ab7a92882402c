import type { UseQueryResult } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { useConnectivity } from '@/data/offline/connectivity';
import { spacing } from '@/design';
import { RecordRow } from '@/ui/records/RecordRow';
import { ActionChip, GroupCard } from '@/ui/sheet/kit';
import { awaitPage } from '@/ui/spoken/pageStart';
import { say } from '@/ui/spoken/say';
import { useSpoken } from '@/ui/spoken/useSpoken';

const NOT_LOADED = 'Записи не загрузились';

type Query = Pick<UseQueryResult, 'errorUpdateCount' | 'isFetching' | 'refetch'>;

/** By count, since a query clears its error during a retry, and the month would move up and down. */
export function useHasFailed({ errorUpdateCount }: Query): boolean {
  const { reach } = useConnectivity();
  return reach === 'offline' || errorUpdateCount > 0;
}

/** Above a month without records: on most phones, whatever is below it lies under the tab bar. */
export function NotLoadedRow({ query: { isFetching, refetch } }: { query: Query }) {
  const spoken = useSpoken(NOT_LOADED);

  const retry = async () => {
    // If it works, this row is gone: a screen reader continues at the first day with its records.
    awaitPage();
    const { isError } = await refetch();
    if (isError) say(NOT_LOADED);
  };

  return (
    <View {...spoken}>
      <GroupCard style={styles.card}>
        <RecordRow
          title={NOT_LOADED}
          titleLines={3}
          trailing={<ActionChip label="Повторить" disabled={isFetching} onPress={retry} />}
        />
      </GroupCard>
    </View>
  );
}

const styles = StyleSheet.create({ card: { marginTop: 14, marginHorizontal: spacing.md } });
