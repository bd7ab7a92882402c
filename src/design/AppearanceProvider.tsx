/*
 * Holds the appearance choice for the component tree and derives the scheme and palette from it.
 * The choice comes from the storage module's memory if it is known there, and otherwise from a
 * read after the first render. A change goes to a ref, to storage and to state, and the next
 * render passes the derived colours on through context.
 */
import { createContext, type ReactNode, use, useEffect, useRef, useState } from 'react';
import { useColorScheme } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import {
  type AppearancePrefs,
  DEFAULT_APPEARANCE,
  resolvePalette,
  resolveScheme,
} from './appearance';
import { knownAppearance, loadAppearance, saveAppearance } from './appearanceStorage';
import type { Palette, Scheme } from './palettes';
import { setSystemBackground } from './platform/systemBackground';

export type AppearanceValue = Readonly<{
  prefs: AppearancePrefs;
  scheme: Scheme;
  palette: Palette;
  setPrefs: (patch: Partial<AppearancePrefs>) => void;
}>;

export const AppearanceContext = createContext<AppearanceValue>({
  prefs: DEFAULT_APPEARANCE,
  scheme: 'light',
  palette: resolvePalette('light', DEFAULT_APPEARANCE.accent),
  setPrefs: () => {},
});

export const useAppearance = () => use(AppearanceContext);

export const useThemeColor = () => useAppearance().palette;

/** True if the phone's setting or the member's own one reduces motion. */
export function useMotionReduced(): boolean {
  const system = useReducedMotion();
  return useAppearance().prefs.reduceMotion || system;
}

export function AppearanceProvider({ children }: { children: ReactNode }) {
  const [prefs, show] = useState(knownAppearance);
  const latest = useRef(prefs ?? DEFAULT_APPEARANCE);
  const system = useColorScheme();

  useEffect(() => {
    // A known choice was already the initial state.
    if (knownAppearance()) return;
    let gone = false;
    loadAppearance().then((loaded) => {
      // After unmounting only the state is left alone: `loadAppearance` has already kept the
      // choice as known.
      if (gone) return;
      latest.current = loaded;
      show(loaded);
    });
    return () => {
      gone = true;
    };
  }, []);

  // Based on the latest choice, not the rendered one: otherwise the second of two quick changes
  // would undo the first.
  const setPrefs = (patch: Partial<AppearancePrefs>) => {
    latest.current = { ...latest.current, ...patch };
    saveAppearance(latest.current);
    show(latest.current);
  };

  // The defaults stand in while loading, because the effect below must be reached in every render,
  // before the early return.
  const { theme, accent } = prefs ?? DEFAULT_APPEARANCE;
  const scheme = resolveScheme(theme, system);
  const palette = resolvePalette(scheme, accent);
  const isLoaded = prefs !== null;

  useEffect(() => {
    // Before loading, the palette is only that of the default choice.
    if (isLoaded) setSystemBackground(palette.background);
  }, [isLoaded, palette.background]);

  // Renders nothing until the choice is loaded: the wrong theme would flash.
  if (!prefs) return null;
  return (
    <AppearanceContext value={{ prefs, scheme, palette, setPrefs }}>{children}</AppearanceContext>
  );
}
