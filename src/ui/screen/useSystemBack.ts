import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/**
 * Lets the system's back button return to the previous question, instead of losing all answers.
 * `answer` returns whether it has handled the press; otherwise the screen closes.
 */
export function useSystemBack(answer: () => boolean) {
  const onBack = useEffectEvent(answer);
  const isOnTop = useIsFocused();

  useEffect(() => {
    // A second invite may cover the first one, which would go back unseen.
    if (!isOnTop) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => onBack());
    return () => subscription.remove();
  }, [isOnTop]);
}
