import { type ReactNode, use, useEffect, useState } from 'react';
import { View } from 'react-native';
import { RevealContext } from '../../../turn';

/** From the form's own layout until the list has taken in its new height. */
const SETTLE_MS = 80;

/** A finger that rests on the form is no long press on the answer around it. */
const claimTouch = () => true;

type Props = {
  entryId: string;
  /** False for a form that was left open: it comes with its card. */
  isAskedFor: boolean;
  children: ReactNode;
};

/** The form is taller than the screen, and a list that follows its end would show only its foot. */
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
