import { accentStroke, useAppearance } from '@/design';

/** For small marks on `ink`, which is nearly white in the dark theme and would hide the accent. */
export function useAccentOnInk() {
  const { palette, scheme, prefs } = useAppearance();
  return scheme === 'dark' ? accentStroke(prefs.accent) : palette.accent;
}
