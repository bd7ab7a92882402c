import { AppState } from 'react-native';

// In the browser react-native-web reads the tab's visibility.
export const isAppActive = () => AppState.currentState === 'active';

/** Tells of every move into the foreground (true) and out of it (false). */
export function onAppActiveChange(listener: (active: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
  return () => subscription.remove();
}
