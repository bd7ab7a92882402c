import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/**
 * The phone's own way back goes one question back as well, instead of losing all answers. The
 * answer tells whether it has been dealt with; otherwise the screen closes.
 */
export function useSystemBack(answer: () => boolean) {
  const onBack = useEffectEvent(answer);
  const isOnTop = useIsFocused();

  useEffect(() => {
    // A second invite may lie over the first one, which would go back unseen.
    if (!isOnTop) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => onBack());
    return () => subscription.remove();
  }, [isOnTop]);
}
