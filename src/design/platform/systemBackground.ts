import * as SystemUI from 'expo-system-ui';

/** The colour behind the app: seen for a moment when the keyboard opens or a screen turns. */
export const setSystemBackground = (color: string) => {
  SystemUI.setBackgroundColorAsync(color).catch(() => {});
};
