import { useEffect, useEffectEvent, useState } from 'react';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { useOnChange } from '@/ui/useOnChange';
import { spokenTicket } from '../../phrase/ticketTexts';
import { useTyped } from '../typed';

/** The reader repeats each letter while somebody types. */
const RESTS_MS = 1000;

/**
 * Tells what the words have become, when typing rests and only if it isn't the same as before. What
 * is set in the ticket by hand speaks for itself.
 */
export function TicketNews() {
  const typedAt = useTyped(({ now }) => now);
  const ticket = useTyped(
    ({ draft, today, household }) => draft && spokenTicket(draft, today, household.members),
  );
  const [told, setTold] = useState<string | null>(null);

  const tell = useEffectEvent(() => setTold(ticket));
  useEffect(() => {
    const timer = setTimeout(tell, typedAt.getTime() + RESTS_MS - Date.now());
    return () => clearTimeout(timer);
  }, [typedAt]);
  useOnChange(
    useTyped(({ choices }) => choices.kind),
    () => setTold(ticket),
  );

  useSpoken(told);
  return null;
}
