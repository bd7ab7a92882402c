import { useState } from 'react';
import type { AssistantLine } from '@/contracts/chat/messages';
import type { EntryAction, EntryOf } from '../../turn';

type Chosen = Readonly<Record<string, boolean | undefined>>;

/** A tick shows at once, and holds until the history brings the message in another state. */
export function useTicks({ payload }: EntryOf<'assistant_message'>, run: EntryAction['run']) {
  // Not the payload itself: the history makes a new one whenever an entry moves within its page.
  const version = JSON.stringify(payload);
  const [ticks, setTicks] = useState({ version, chosen: {} as Chosen });
  if (ticks.version !== version) setTicks({ version, chosen: {} });

  const choose = (eventId: string, done: boolean | undefined) =>
    setTicks((last) => ({ ...last, chosen: { ...last.chosen, [eventId]: done } }));

  return {
    isDone: ({ eventId, done }: AssistantLine) => ticks.chosen[eventId ?? ''] ?? done,
    tick: (eventId: string, done: boolean) => {
      const forget = () => choose(eventId, undefined);
      const isSent = run(
        { action: 'check', eventId, done },
        ({ result }) => result === 'already_done' && forget(),
        forget,
      );
      if (isSent) choose(eventId, done);
    },
  };
}
