import { useEffect, useEffectEvent, useRef } from 'react';
import type { AssistantLine } from '@/contracts/chat/messages';
import { useDraft } from '@/data/stores/drafts';
import type { EntryAction, EntryOf } from '../../turn';

/** `over`: the version of the message that the tick overrides. Null while sending: any version. */
type Tick = { done: boolean; over: string | null };
type Ticks = Readonly<Record<string, Tick | undefined>>;

/**
 * Optimistic updates of the check boxes, which also survive closing the chat. A tick overrides the
 * history until the message arrives in another version. Versions fetched while the tick is still
 * being sent don't count, because they may be from before it.
 */
export function useMessageTicks(
  { id, payload }: EntryOf<'assistant_message'>,
  run: EntryAction['run'],
) {
  // The payload's identity changes whenever an entry moves within its page.
  const version = JSON.stringify(payload);
  const [ticks, setTicks] = useDraft<Ticks>(`ticks ${id}`, {});
  const set = (eventId: string, tick: Tick | undefined) =>
    setTicks((last) => ({ ...last, [eventId]: tick }));

  const latest = useRef(version);
  // The line may later return to the same version, which the old tick must not override again.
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
        () => set(eventId, { done, over: latest.current }),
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
