import { useFocusEffect } from 'expo-router';
import { useRef } from 'react';

/** For a late answer: whether the screen that has asked is still the one people see. */
export function useInFront() {
  const isInFront = useRef(false);

  useFocusEffect(() => {
    isInFront.current = true;
    return () => {
      isInFront.current = false;
    };
  });

  return isInFront;
}
