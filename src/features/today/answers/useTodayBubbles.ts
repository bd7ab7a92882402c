import type { UseQueryResult } from '@tanstack/react-query';
import type { ServerHints } from '@/contracts/hints';
import { isFirstAsked } from '@/data/cache/isFirstAsked';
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
  /** The keys of what the member doesn't want to hear of again today. */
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
    inbox.isAsking || [changes, joins, hints, day.taskList, day.rewards].some(isFirstAsked);

  // Saved data may be long untrue. Nothing is said of it, nor worked out.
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
