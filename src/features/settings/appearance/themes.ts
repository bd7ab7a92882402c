/*
 * Names the theme preferences; the `Record` type demands a name for each.
 */
import type { ThemePreference } from '@/design';

export const THEME_NAMES: Record<ThemePreference, string> = {
  light: 'Светлая',
  dark: 'Тёмная',
  system: 'Как в системе',
};
