import { type ReactNode, use, useEffect, useState } from 'react';
import { RevealContext } from '../../../turn';
import { OwnTouches } from '../OwnTouches';

/** From the form's own layout until the list has taken in its new height. */
const SETTLE_MS = 80;

/** The form is taller than the screen, and a list that follows its end would show only its foot. */
export function FormInSight({ entryId, children }: { entryId: string; children: ReactNode }) {
  const reveal = use(RevealContext);
  const [isLaidOut, setLaidOut] = useState(false);

  useEffect(() => {
    if (!isLaidOut) return;
    const timer = setTimeout(() => reveal(entryId), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [isLaidOut, reveal, entryId]);

  return <OwnTouches onLayout={() => setLaidOut(true)}>{children}</OwnTouches>;
}
