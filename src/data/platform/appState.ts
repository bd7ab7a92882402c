import { AppState } from 'react-native';

// In a browser, react-native-web uses the visibility of the tab.
export const isAppActive = () => AppState.currentState === 'active';

/** Calls back when the app enters the foreground (true) or leaves it (false). */
export function onAppActiveChange(listener: (active: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
  return () => subscription.remove();
}
