import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** For every `KeyboardAvoidingView`: it pads its bottom by what the keyboard covers. */
export const KEYBOARD_AVOIDING_BEHAVIOR = 'padding';

/** 0 while the keyboard is hidden. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', (event) => setHeight(event.endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);

  return height;
}

/** What the keyboard covers beyond the padding of a `KeyboardAvoidingView`. On a phone, nothing. */
export const useKeyboardInset = () => 0;

export const keyboardInset = (
  fullHeight: number,
  visibleHeight: number,
  scale: number,
  offsetTop: number,
): number => Math.max(0, Math.round(fullHeight - offsetTop - visibleHeight * scale));
