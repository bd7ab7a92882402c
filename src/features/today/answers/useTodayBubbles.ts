import { useIsFetching } from '@tanstack/react-query';
import type { ServerHints } from '@/contracts/hints';
import { CALENDAR_EVENTS_KEY } from '@/data/cache/keys';
import { kindsOnTab } from '@/data/cache/kinds';
import { useChildJoins, useMemberRequests } from '@/data/family/requests';
import { useHints } from '@/data/hints/store';
import type { ReminderInbox } from '../inbox/useReminderInbox';
import type { Bubble } from '../speech/bubble';
import type { TodayData } from '../useTodayData';
import { chooseBubbles } from './chooseBubbles';

type Sources = {
  day: TodayData;
  inbox: Pick<ReminderInbox, 'reminders'>;
  hints: ServerHints | undefined;
  /** The keys of what the member doesn't want to hear of again today. */
  dismissed: ReadonlySet<string>;
};

// Of the calendar, whole periods are asked for that Today doesn't show.
const ASKED = kindsOnTab('today').filter((kind) => kind !== CALENDAR_EVENTS_KEY);

const SILENCE: Bubble[] = [];

/** What Тамиро has to say, the most urgent first. */
export function useTodayBubbles({ day, inbox, hints, dismissed }: Sources) {
  const changes = useMemberRequests(day.isAdult).data?.incoming ?? [];
  const joins = useChildJoins(day.isAdult).data?.requests ?? [];
  const { hints: record, ready } = useHints();
  const unanswered = useIsFetching({
    // The first failure is enough: three tries would keep him silent for half a minute. Both are
    // counted, since a query forgets its failures while it is asked again.
    predicate: ({ queryKey: [kind], state }) =>
      state.data === undefined &&
      state.fetchFailureCount + state.errorUpdateCount === 0 &&
      ASKED.some((asked) => asked === kind),
  });

  // Saved data may be long untrue. Nothing is said of it, nor worked out.
  if (!day.loaded) return SILENCE;
  return chooseBubbles({
    ...day,
    clash: day.model.clash,
    reminders: inbox.reminders,
    changes,
    joins,
    hints,
    seen: ready ? record : null,
    dismissed,
    isAsking: unanswered > 0,
  });
}
