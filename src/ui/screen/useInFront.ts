import { useNavigation } from 'expo-router';
import { useEffect, useRef } from 'react';

/** For late responses: whether the screen that sent the request is still the visible one. */
export function useInFront() {
  const isInFront = useRef(false);
  const navigation = useNavigation();

  // The router's `useFocusEffect` would render the whole screen a second time.
  useEffect(() => {
    const tell = (isSeen: boolean) => () => {
      isInFront.current = isSeen;
    };
    tell(navigation.isFocused())();
    const stopFocus = navigation.addListener('focus', tell(true));
    const stopBlur = navigation.addListener('blur', tell(false));
    return () => {
      stopFocus();
      stopBlur();
      isInFront.current = false;
    };
  }, [navigation]);

  return isInFront;
}
