import type { CalendarEntry } from '@/contracts/calendar';
import type { PrizeRequest } from '@/contracts/rewards';
import { adultQueue, reporterOf } from '@/data/records/taskRules';
import { useMembers } from '@/data/session/useMembers';
import { CheckRow } from '@/ui/rewards/CheckRow';
import { QueueCard } from '@/ui/rewards/QueueCard';
import { RequestRow } from '@/ui/rewards/RequestRow';

type Props = { checks: readonly CalendarEntry[]; requests: readonly PrizeRequest[] };

export function DecisionQueue({ checks, requests }: Props) {
  const members = useMembers();
  const queue = adultQueue(checks, requests);
  if (queue.length === 0) return null;

  return (
    <QueueCard>
      {queue.map((item) =>
        item.kind === 'check' ? (
          <CheckRow key={item.task.id} task={item.task} child={reporterOf(item.task, members)} />
        ) : (
          <RequestRow
            key={item.request.id}
            request={item.request}
            child={members.get(item.request.memberId)}
          />
        ),
      )}
    </QueueCard>
  );
}
