import type { CalendarEntry } from '@/contracts/calendar';
import type { PrizeRequest } from '@/contracts/rewards';
import { adultQueue, reporterOf } from '@/data/records/taskRules';
import { useMembers } from '@/data/session/useMembers';
import { CheckRow } from '@/ui/rewards/CheckRow';
import { QueueCard } from '@/ui/rewards/QueueCard';
import { RequestRow } from '@/ui/rewards/RequestRow';
import { useStandingQueue } from '@/ui/rewards/useStandingQueue';

type Props = { checks: readonly CalendarEntry[]; requests: readonly PrizeRequest[] };

export function DecisionQueue({ checks, requests }: Props) {
  const members = useMembers();
  const queue = useStandingQueue(adultQueue(checks, requests), (item) =>
    item.kind === 'check' ? item.task.id : item.request.id,
  );
  if (queue.length === 0) return null;

  return (
    <QueueCard>
      {queue.map(({ item, place }) =>
        item.kind === 'check' ? (
          <CheckRow
            key={item.task.id}
            task={item.task}
            child={reporterOf(item.task, members)}
            place={place}
          />
        ) : (
          <RequestRow
            key={item.request.id}
            request={item.request}
            child={members.get(item.request.memberId)}
            place={place}
          />
        ),
      )}
    </QueueCard>
  );
}
