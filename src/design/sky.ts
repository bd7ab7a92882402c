import type { Palette, Scheme } from './palettes';

export type SkyPhase = 'morning' | 'day' | 'evening' | 'night';

/** `auto` follows the time of day, `none` is a plain background. */
export type SkyPreference = 'auto' | 'morning' | 'none';

export type SkyColors = Readonly<{
  top: string;
  /** The gradient's middle colour. The last one is the page's background. */
  mid: string;
  ink: string;
  sub: string;
  /** Around the member's own avatar. */
  ring: string;
}>;

export type SkyLook = Readonly<{
  gradient: readonly [top: string, mid: string, bottom: string] | null;
  ink: string;
  sub: string;
  ring: string;
  /** The status bar needs light icons. */
  dark: boolean;
}>;

export const skyPhases: Readonly<Record<Scheme, Readonly<Record<SkyPhase, SkyColors>>>> = {
  light: {
    morning: { top: '#F3D9C4', mid: '#F8E9DC', ink: '#191613', sub: '#5A3F2E', ring: '#F5E0CF' },
    day: { top: '#BFDAEC', mid: '#DDEBF4', ink: '#191613', sub: '#2E4A5C', ring: '#CDE2F0' },
    evening: { top: '#E7C2C6', mid: '#F2DDDF', ink: '#191613', sub: '#5A3540', ring: '#ECCFD2' },
    night: { top: '#BEC3E3', mid: '#DCDFF0', ink: '#191613', sub: '#33395E', ring: '#CBCFE9' },
  },
  dark: {
    morning: { top: '#3D3029', mid: '#2A231F', ink: '#FFFFFF', sub: '#E3D3C6', ring: '#4A3B33' },
    day: { top: '#24384A', mid: '#1D2731', ink: '#FFFFFF', sub: '#D3E0EA', ring: '#2E4558' },
    evening: { top: '#3E2A33', mid: '#2B2025', ink: '#FFFFFF', sub: '#EAD3D9', ring: '#4A343E' },
    night: { top: '#1E2238', mid: '#1A1C29', ink: '#FFFFFF', sub: '#CDD1E6', ring: '#2A2F4C' },
  },
};

/** The caller chooses the time zone of `hour`: the phone's or the member's. */
export function skyPhaseOf(hour: number): SkyPhase {
  if (hour < 5 || hour >= 22) return 'night';
  if (hour < 12) return 'morning';
  if (hour < 17) return 'day';
  return 'evening';
}

export function skyLook(
  sky: SkyPreference,
  hour: number,
  scheme: Scheme,
  palette: Palette,
): SkyLook {
  const dark = scheme === 'dark';
  if (sky === 'none') {
    return {
      gradient: null,
      ink: palette.label,
      sub: palette.secondaryLabel,
      ring: palette.background,
      dark,
    };
  }
  const { top, mid, ink, sub, ring } =
    skyPhases[scheme][sky === 'morning' ? 'morning' : skyPhaseOf(hour)];
  return { gradient: [top, mid, palette.background], ink, sub, ring, dark };
}
