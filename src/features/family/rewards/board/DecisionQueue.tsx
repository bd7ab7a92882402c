/*
 * Shows what waits for an adult's decision: reported tasks and prize requests, put into one
 * sequence by `adultQueue`. AdultBoard passes both kinds, while ChildRewardsPanel passes checks
 * with an empty request list.
 */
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
  // Id and time together form the key. Task 7 reported at 100 and again at 200 gives `7 100` and
  // `7 200`, so the new report isn't mistaken for the answered row.
  const rows = adultQueue(checks, requests).map((item) => ({
    ...item,
    // A returned task may be reported again while its row is still there.
    key: `${item.kind === 'check' ? item.task.id : item.request.id} ${item.at}`,
  }));

  return (
    <QueueCard
      rows={rows}
      renderRow={(row, isOpen) =>
        row.kind === 'check' ? (
          <CheckRow task={row.task} child={reporterOf(row.task, members)} isOpen={isOpen} />
        ) : (
          <RequestRow
            request={row.request}
            child={members.get(row.request.memberId)}
            isOpen={isOpen}
          />
        )
      }
    />
  );
}
