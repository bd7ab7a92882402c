import {
  type AccentKey,
  accentSwatches,
  type Palette,
  paletteDark,
  paletteLight,
  type Scheme,
} from './palettes';
import type { SkyPreference } from './sky';

export type ThemePreference = Scheme | 'system';

/** The member's choices on this phone. Persisted as JSON with the fields in this order. */
export type AppearancePrefs = Readonly<{
  theme: ThemePreference;
  accent: AccentKey;
  sky: SkyPreference;
  reduceMotion: boolean;
}>;

export const DEFAULT_APPEARANCE: AppearancePrefs = {
  theme: 'system',
  accent: 'honey',
  sky: 'auto',
  reduceMotion: false,
};

/** Earlier names of accents, which may still be stored. */
const RENAMED_ACCENTS = new Map<unknown, AccentKey>([['coral', 'orange']]);

const THEMES: readonly ThemePreference[] = ['light', 'dark', 'system'];
const SKIES: readonly SkyPreference[] = ['auto', 'morning', 'none'];

/** Replaces only invalid fields by their defaults, so that the other choices survive. */
export function parseAppearance(stored: string | null): AppearancePrefs {
  const { theme, accent, sky, reduceMotion } = readRecord(stored);
  return {
    theme: oneOf(THEMES, theme) ?? DEFAULT_APPEARANCE.theme,
    accent: readAccent(accent),
    sky: oneOf(SKIES, sky) ?? DEFAULT_APPEARANCE.sky,
    reduceMotion:
      typeof reduceMotion === 'boolean' ? reduceMotion : DEFAULT_APPEARANCE.reduceMotion,
  };
}

function readRecord(stored: string | null): Record<string, unknown> {
  if (stored === null) return {};
  try {
    const value: unknown = JSON.parse(stored);
    return typeof value === 'object' && value !== null && !Array.isArray(value)
      ? (value as Record<string, unknown>)
      : {};
  } catch {
    return {};
  }
}

const oneOf = <T>(options: readonly T[], value: unknown) =>
  options.find((option) => option === value);

function readAccent(value: unknown): AccentKey {
  // Own keys only: every object also answers to "constructor".
  if (typeof value === 'string' && Object.hasOwn(accentSwatches, value)) return value as AccentKey;
  return RENAMED_ACCENTS.get(value) ?? DEFAULT_APPEARANCE.accent;
}

/** Light if the system reports no scheme. */
export function resolveScheme(theme: ThemePreference, system: string | null | undefined): Scheme {
  if (theme !== 'system') return theme;
  return system === 'dark' ? 'dark' : 'light';
}

export function resolvePalette(scheme: Scheme, accent: AccentKey): Palette {
  const swatch = accentSwatches[accent];
  const dark = scheme === 'dark';
  return {
    ...(dark ? paletteDark : paletteLight),
    accent: swatch.fill,
    accentContrast: swatch.contrast,
    accentSoft: dark ? swatch.softDark : swatch.softLight,
  };
}
