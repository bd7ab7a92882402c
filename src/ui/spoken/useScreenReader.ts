import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';

/** Whether somebody listens to the screen instead of looking at it. */
export function useScreenReader() {
  const [isOn, setOn] = useState(false);

  useEffect(() => {
    AccessibilityInfo.isScreenReaderEnabled().then(setOn, () => {});
    const listening = AccessibilityInfo.addEventListener('screenReaderChanged', setOn);
    return () => listening.remove();
  }, []);

  return isOn;
}
