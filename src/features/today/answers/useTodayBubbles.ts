import type { UseQueryResult } from '@tanstack/react-query';
import type { ServerHints } from '@/contracts/hints';
import { isFirstAttempt } from '@/data/cache/isFirstAttempt';
import { useChildJoins, useMemberRequests } from '@/data/family/requests';
import { useGivenPhrase } from '@/data/firstPhrase/given';
import { useHints } from '@/data/hints/store';
import type { ReminderInbox } from '../inbox/useReminderInbox';
import type { Bubble } from '../speech/bubble';
import type { TodayData } from '../useTodayData';
import { chooseBubbles } from './chooseBubbles';

type Sources = {
  day: TodayData;
  inbox: Pick<ReminderInbox, 'reminders' | 'isAsking'>;
  hints: UseQueryResult<ServerHints>;
  /** Keys of the bubbles that the member has dismissed on this screen. */
  dismissed: ReadonlySet<string>;
};

const SILENCE: Bubble[] = [];

/** What Тамиро has to say, the most urgent first. */
export function useTodayBubbles({ day, inbox, hints, dismissed }: Sources) {
  const changes = useMemberRequests(day.isAdult);
  const joins = useChildJoins(day.isAdult);
  const { hints: record, ready } = useHints();
  const firstPhrase = useGivenPhrase();
  const isAsking =
    inbox.isAsking || [changes, joins, hints, day.taskList, day.rewards].some(isFirstAttempt);

  // Persisted data can be long outdated, so Тамиро says nothing before the first fetch.
  if (!day.loaded) return SILENCE;
  return chooseBubbles({
    ...day,
    clashes: day.model.clashes,
    reminders: inbox.reminders,
    records: day.events.data ?? [],
    changes: changes.data?.incoming ?? [],
    joins: joins.data?.requests ?? [],
    hints: hints.data,
    seen: ready ? record : null,
    dismissed,
    firstPhrase,
    isAsking,
  });
}
