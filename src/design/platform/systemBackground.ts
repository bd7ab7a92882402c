import * as SystemUI from 'expo-system-ui';

/** The window's colour behind the app. It shows briefly when the keyboard opens. */
export const setSystemBackground = (color: string) => {
  SystemUI.setBackgroundColorAsync(color).catch(() => {});
};
