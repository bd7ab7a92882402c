import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';
import { createStore, useStore } from '@/data/stores/createStore';

const isOn = createStore(false);
let isWatched = false;

/** Android is asked only once: a screen that opens later knows from its first render. */
function watch() {
  if (isWatched) return;
  isWatched = true;
  AccessibilityInfo.isScreenReaderEnabled().then(isOn.set, () => {});
  AccessibilityInfo.addEventListener('screenReaderChanged', isOn.set);
}

/** Whether a screen reader is on. */
export function useScreenReader() {
  useEffect(watch, []);
  return useStore(isOn);
}
