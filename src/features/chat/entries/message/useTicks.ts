import { useEffect, useEffectEvent, useRef } from 'react';
import type { AssistantLine } from '@/contracts/chat/messages';
import { useDraft } from '@/data/stores/drafts';
import type { EntryAction, EntryOf } from '../../turn';

/** `over`: the state of the message that it covers; null while it is on its way, whatever comes. */
type Tick = { done: boolean; over: string | null };
type Ticks = Readonly<Record<string, Tick | undefined>>;

/**
 * A tick shows at once, also when one leaves the chat and comes back, and holds until the history
 * brings the message in another state. That of an earlier tick knows nothing yet of one that is
 * still on its way.
 */
export function useTicks({ id, payload }: EntryOf<'assistant_message'>, run: EntryAction['run']) {
  // Not the payload itself: the history makes a new one whenever an entry moves within its page.
  const version = JSON.stringify(payload);
  const [ticks, setTicks] = useDraft<Ticks>(`ticks ${id}`, {});
  const set = (eventId: string, tick: Tick | undefined) =>
    setTicks((last) => ({ ...last, [eventId]: tick }));

  const latest = useRef(version);
  // Once uncovered, a line may come back to the same state, and is not to be covered again.
  const uncover = useEffectEvent(() => setTicks((last) => stillOver(last, version)));
  useEffect(() => {
    latest.current = version;
    uncover();
  }, [version]);

  return {
    isDone: ({ eventId, done }: AssistantLine) => {
      const tick = ticks[eventId ?? ''];
      return tick && (tick.over ?? version) === version ? tick.done : done;
    },
    tick: (eventId: string, done: boolean) => {
      const isSent = run(
        { action: 'check', eventId, done },
        ({ result }) =>
          set(eventId, result === 'already_done' ? undefined : { done, over: latest.current }),
        () => set(eventId, undefined),
      );
      if (isSent) set(eventId, { done, over: null });
    },
  };
}

function stillOver(ticks: Ticks, version: string): Ticks {
  const left = Object.entries(ticks).filter(([, tick]) => (tick?.over ?? version) === version);
  return left.length === Object.keys(ticks).length ? ticks : Object.fromEntries(left);
}
