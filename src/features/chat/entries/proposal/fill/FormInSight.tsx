import { type ReactNode, use, useEffect, useState } from 'react';
import { View } from 'react-native';
import { RevealContext } from '../../../turn';

/** The list needs this long after the form's layout to update its height. */
const SETTLE_MS = 80;

/** A long press on the form must not count as one on the answer around it. */
const claimTouch = () => true;

type Props = {
  entryId: string;
  /** False for a form that was left open earlier and appears with its card. */
  isAskedFor: boolean;
  children: ReactNode;
};

/** Scrolls to the top of the form, which is taller than the screen. The list would show its end. */
export function FormInSight({ entryId, isAskedFor, children }: Props) {
  const reveal = use(RevealContext);
  const [isLaidOut, setLaidOut] = useState(false);

  useEffect(() => {
    if (!isLaidOut || !isAskedFor) return;
    const timer = setTimeout(() => reveal(entryId), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [isLaidOut, isAskedFor, reveal, entryId]);

  return (
    <View onLayout={() => setLaidOut(true)} onStartShouldSetResponder={claimTouch}>
      {children}
    </View>
  );
}
