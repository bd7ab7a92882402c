import { useEffect, useEffectEvent, useRef } from 'react';
import type { AssistantLine } from '@/contracts/chat/messages';
import { useDraft } from '@/data/stores/drafts';
import { tellUnsaved, tickUnsaved } from '@/data/stores/tellUnsaved';
import { useStableCallback } from '@/ui/useStableCallback';
import type { EntryAction, EntryOf } from '../../turn';
import type { LineWithBox } from './messageParts';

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
  /** After a later tap on the same box, the result of an earlier one no longer matters. */
  const settle = (eventId: string, done: boolean, tick: Tick | undefined) =>
    setTicks((last) => (last[eventId]?.done === done ? { ...last, [eventId]: tick } : last));

  const latest = useRef(version);
  // The line may later return to the same version, which the old tick must not override again.
  const uncover = useEffectEvent(() => setTicks((last) => stillOver(last, version)));
  useEffect(() => {
    latest.current = version;
    uncover();
  }, [version]);

  const queue = useRef({ length: 0, end: Promise.resolve() });
  const send = useStableCallback(async ({ eventId, text }: LineWithBox, done: boolean) => {
    const revert = () => settle(eventId, done, undefined);
    const sending = run(
      { action: 'check', eventId, done },
      () => settle(eventId, done, { done, over: latest.current }),
      (failure) => {
        revert();
        // The next request clears the error below the message.
        if (queue.current.length > 1) tellUnsaved(failure, tickUnsaved(text));
      },
    );
    if (sending) await sending;
    else revert();
    queue.current.length--;
  });

  return {
    isSending: Object.values(ticks).some((tick) => tick?.over === null),
    isDone: ({ eventId, done }: AssistantLine) => {
      const tick = ticks[eventId ?? ''];
      return tick && (tick.over ?? version) === version ? tick.done : done;
    },
    /** Ticks are sent one after the other, and shown at once. */
    tick: (line: LineWithBox, done: boolean) => {
      setTicks((last) => ({ ...last, [line.eventId]: { done, over: null } }));
      queue.current.length++;
      queue.current.end = queue.current.end.then(() => send(line, done));
    },
  };
}

function stillOver(ticks: Ticks, version: string): Ticks {
  const left = Object.entries(ticks).filter(([, tick]) => (tick?.over ?? version) === version);
  return left.length === Object.keys(ticks).length ? ticks : Object.fromEntries(left);
}
