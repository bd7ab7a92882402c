import { useState } from 'react';
import type { AssistantLine } from '@/contracts/chat/messages';
import type { EntryAction, EntryOf } from '../../turn';

type Tick = { done: boolean; isOnItsWay: boolean };
type Ticks = Readonly<Record<string, Tick | undefined>>;

/**
 * A tick shows at once, and holds until the history brings the message in another state. That of an
 * earlier tick knows nothing yet of one that is still on its way.
 */
export function useTicks({ payload }: EntryOf<'assistant_message'>, run: EntryAction['run']) {
  // Not the payload itself: the history makes a new one whenever an entry moves within its page.
  const version = JSON.stringify(payload);
  const [{ version: shownVersion, ticks }, setTicks] = useState({ version, ticks: {} as Ticks });
  if (shownVersion !== version) setTicks({ version, ticks: onTheirWay(ticks) });

  const set = (eventId: string, tick: Tick | undefined) =>
    setTicks((last) => ({ ...last, ticks: { ...last.ticks, [eventId]: tick } }));

  return {
    isDone: ({ eventId, done }: AssistantLine) => ticks[eventId ?? '']?.done ?? done,
    tick: (eventId: string, done: boolean) => {
      const isSent = run(
        { action: 'check', eventId, done },
        ({ result }) =>
          set(eventId, result === 'already_done' ? undefined : { done, isOnItsWay: false }),
        () => set(eventId, undefined),
      );
      if (isSent) set(eventId, { done, isOnItsWay: true });
    },
  };
}

const onTheirWay = (ticks: Ticks): Ticks =>
  Object.fromEntries(Object.entries(ticks).filter(([, tick]) => tick?.isOnItsWay));
