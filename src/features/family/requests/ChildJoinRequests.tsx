/*
 * Merges two request queries into one card and draws every row with the component for its kind. A
 * query that has no data and has failed at least once adds a row with a retry chip, next to
 * whatever the other query did load. The `isAdult` flag goes to both queries and also decides
 * whether anything is drawn.
 */
import { useChildJoins, useMemberRequests } from '@/data/family/requests';
import { RecordRow } from '@/ui/records/RecordRow';
import { QueueCard } from '@/ui/rewards/QueueCard';
import { ActionChip } from '@/ui/sheet/kit';
import { ChangeRow } from './ChangeRow';
import { JoinRow } from './JoinRow';

/** By count, since a query clears its error during a retry, and the row would blink. */
const neverLoaded = (queue: { data: unknown; errorUpdateCount: number }) =>
  !queue.data && queue.errorUpdateCount > 0;

/** Requests that wait for this adult: from other adults, then from children who want to join. */
export function ChildJoinRequests({ isAdult }: { isAdult: boolean }) {
  const joinQueue = useChildJoins(isAdult);
  const changeQueue = useMemberRequests(isAdult);
  const joins = joinQueue.data?.requests ?? [];
  const changes = changeQueue.data?.incoming ?? [];
  const loadFailed = neverLoaded(joinQueue) || neverLoaded(changeQueue);

  // The property name, `change` or `join`, is what `renderRow` tests to pick the component. One
  // member request and two joins give three rows, with the member request first.
  const rows = [
    ...changes.map((request) => ({ key: request.id, change: request })),
    ...joins.map((request) => ({ key: request.id, join: request })),
  ];

  // Stays below the hooks, because React needs the same hooks on every render, even if `isAdult`
  // changes.
  if (!isAdult) return null;

  return (
    <QueueCard
      rows={rows}
      renderRow={(row, isOpen) =>
        'change' in row ? (
          <ChangeRow request={row.change} isOpen={isOpen} />
        ) : (
          <JoinRow request={row.join} isOpen={isOpen} />
        )
      }
    >
      {loadFailed && (
        <RecordRow
          title="Не удалось загрузить просьбы"
          meta="Проверь связь и попробуй ещё раз"
          metaTone="danger"
          actions={
            <ActionChip
              label="Повторить"
              disabled={joinQueue.isFetching || changeQueue.isFetching}
              onPress={() => {
                // Both queries are fetched again, whichever one failed, and the chip is disabled
                // until neither is fetching.
                void joinQueue.refetch();
                void changeQueue.refetch();
              }}
            />
          }
        />
      )}
    </QueueCard>
  );
}
