import { router } from 'expo-router';
import { useEffect, useRef } from 'react';
import { giveFirstPhrase, givenPhrase } from '@/data/firstPhrase/given';
import { useMe } from '@/data/session/useMe';
import { peekFirstPhrase } from '@/data/stores/firstPhrase';

/**
 * Into the app. What was written in the story before there was a family goes to Тамиро at once:
 * many leave here to fetch the code from their mail, and come back another day.
 */
export function useFirstSteps() {
  const { memberId } = useMe();
  const hasStarted = useRef(false);

  useEffect(() => {
    if (memberId) giveFirstPhrase(memberId);
  }, [memberId]);

  return () => {
    // The second half of a double tap would open the same screen once more.
    if (hasStarted.current) return;
    hasStarted.current = true;
    const isWritten = givenPhrase() !== null || peekFirstPhrase() !== null;
    router.replace(isWritten ? '/chat' : '/(tabs)/today');
  };
}
