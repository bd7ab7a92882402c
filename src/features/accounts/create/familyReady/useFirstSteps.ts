import { router } from 'expo-router';
import { useEffect, useRef } from 'react';
import { giveFirstPhrase, givenPhrase } from '@/data/firstPhrase/given';
import { useMe } from '@/data/session/useMe';
import { peekFirstPhrase } from '@/data/stores/firstPhrase';

/**
 * Returns a function that opens the app. The phrase from the onboarding goes to Тамиро as soon as
 * this mounts: many people leave here to look for the email's code, and come back another day.
 */
export function useFirstSteps() {
  const { memberId } = useMe();
  const hasStarted = useRef(false);

  useEffect(() => {
    if (memberId) giveFirstPhrase(memberId);
  }, [memberId]);

  return () => {
    // The second tap of a double tap would open the same screen again.
    if (hasStarted.current) return;
    hasStarted.current = true;
    const isWritten = givenPhrase() !== null || peekFirstPhrase() !== null;
    router.replace(isWritten ? '/chat' : '/(tabs)/today');
  };
}
