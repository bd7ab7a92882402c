import { useEffect, useEffectEvent, useState } from 'react';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { spokenTicket } from '../../phrase/ticketTexts';
import { useLineDraft } from '../typed';

/** While somebody types, the screen reader repeats each letter. */
const RESTS_MS = 1000;

/**
 * Tells screen readers what the text has become, once typing rests and only if that has changed.
 * Fields of the ticket are announced by themselves.
 */
export function TicketNews({ isSending }: { isSending: boolean }) {
  const smart = useLineDraft();
  const [told, setTold] = useState<string | null>(null);

  const tell = useEffectEvent(() => {
    if (isSending) return;
    const { draft, today, household } = smart.get();
    setTold(draft && spokenTicket(draft, today, household.members));
  });

  // A keystroke only restarts the timer, without a re-render.
  useEffect(() => {
    const tellAfter = (typedAt: Date) =>
      setTimeout(() => tell(), typedAt.getTime() + RESTS_MS - Date.now());

    let last = smart.get();
    let timer = tellAfter(last.now);
    const stop = smart.subscribe(() => {
      const next = smart.get();
      if (next.now !== last.now) {
        clearTimeout(timer);
        timer = tellAfter(next.now);
      }
      if (next.choices.kind !== last.choices.kind) tell();
      last = next;
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [smart]);

  useSpoken(told);
  return null;
}
