import { accentStroke, useAppearance } from '@/design';

/** For small marks on `ink`. In the dark theme that is nearly white, and would swallow the accent. */
export function useAccentOnInk() {
  const { palette, scheme, prefs } = useAppearance();
  return scheme === 'dark' ? accentStroke(prefs.accent) : palette.accent;
}
