import { type AccentKey, accentSwatches, paletteLight } from './palettes';

/** Channels from 0 to 255, not rounded until they are formatted as hex. */
export type RgbColor = { r: number; g: number; b: number };
export type OklabColor = { L: number; A: number; B: number };
type Stops<Value> = readonly [Value, Value, ...Value[]];
/** The props of a `LinearGradient`. */
export type GradientStops = Readonly<{ colors: Stops<string>; locations: Stops<number> }>;
export type MemberSurfaceColors = Readonly<{
  fill: string;
  /** Text on the fill. */
  ink: string;
  sub: string;
  /** The member's colour as text on white: darkened until it can be read. */
  onWhite: string;
}>;

const HEX_COLOR = /^#[0-9a-f]{6}$/i;

function readColor(color: string): RgbColor {
  const channel = (start: number) => Number.parseInt(color.slice(start, start + 2), 16);
  return { r: channel(1), g: channel(3), b: channel(5) };
}

const hexPair = (value: number) =>
  Math.round(Math.min(255, Math.max(0, value)))
    .toString(16)
    .padStart(2, '0');

const lowerHex = ({ r, g, b }: RgbColor) => `#${hexPair(r)}${hexPair(g)}${hexPair(b)}`;
const upperHex = (color: RgbColor) => lowerHex(color).toUpperCase();

const expand = (value: number, threshold: number) =>
  value <= threshold ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;

export function rgbToOklab({ r, g, b }: RgbColor): OklabColor {
  const [red, green, blue] = [r, g, b].map((channel) => expand(channel / 255, 0.04045)) as [
    number,
    number,
    number,
  ];
  const l = Math.cbrt(0.4122214708 * red + 0.5363325363 * green + 0.0514459929 * blue);
  const m = Math.cbrt(0.2119034982 * red + 0.6806995451 * green + 0.1073969566 * blue);
  const s = Math.cbrt(0.0883024619 * red + 0.2817188376 * green + 0.6299787005 * blue);
  return {
    L: 0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    A: 1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    B: 0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  };
}

/** Clips each channel of a colour that is outside of sRGB. */
export function oklabToRgb({ L, A, B }: OklabColor): RgbColor {
  const l = (L + 0.3963377774 * A + 0.2158037573 * B) ** 3;
  const m = (L - 0.1055613458 * A - 0.0638541728 * B) ** 3;
  const s = (L - 0.0894841775 * A - 1.291485548 * B) ** 3;
  const compress = (linear: number) => {
    const value = Math.min(1, Math.max(0, linear));
    return 255 * (value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055);
  };
  return {
    r: compress(4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s),
    g: compress(-1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s),
    b: compress(-0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s),
  };
}

/** Relative luminance as WCAG 2 defines it, with the threshold written there (0.03928). */
function luminance({ r, g, b }: RgbColor): number {
  const linear = (channel: number) => expand(channel / 255, 0.03928);
  return 0.2126 * linear(r) + 0.7152 * linear(g) + 0.0722 * linear(b);
}

/** From 1 (the same) to 21 (black on white). */
export function contrast(one: string, other: string): number {
  const a = luminance(readColor(one));
  const b = luminance(readColor(other));
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);
}

const smoothstep = (s: number) => s ** 3 * (s * (6 * s - 15) + 10);

type SkyGradient = readonly [top: string, mid: string, bottom: string];
type SkyLabs = readonly [top: OklabColor, mid: OklabColor, bottom: OklabColor];

/** Where the middle colour is: above the middle, so that the lower part fades slowly. */
const SKY_KNEE = 0.42;

const toOklab = (color: string) => rgbToOklab(readColor(color));

const skyLabs = ([top, mid, bottom]: SkyGradient): SkyLabs => [
  toOklab(top),
  toOklab(mid),
  toOklab(bottom),
];

function skyLabAt([top, mid, bottom]: SkyLabs, t: number): OklabColor {
  if (t >= 1) return bottom;
  if (t <= SKY_KNEE) return mix(top, mid, smoothstep(Math.max(0, t) / SKY_KNEE));
  return mix(mid, bottom, smoothstep((t - SKY_KNEE) / (1 - SKY_KNEE)));
}

const mix = (from: OklabColor, to: OklabColor, share: number): OklabColor => ({
  L: from.L + (to.L - from.L) * share,
  A: from.A + (to.A - from.A) * share,
  B: from.B + (to.B - from.B) * share,
});

/** Stops at equal distances, the first at 0 and the last at 1. */
function evenStops(segments: number, colorAt: (t: number) => string): GradientStops {
  const locations = Array.from({ length: segments + 1 }, (_, i) => i / segments);
  return { colors: locations.map(colorAt), locations } as unknown as GradientStops;
}

export function skyStops(gradient: SkyGradient): GradientStops {
  const labs = skyLabs(gradient);
  return evenStops(12, (t) => lowerHex(oklabToRgb(skyLabAt(labs, t))));
}

/**
 * A strip for the top of a scrolling page: rows that scroll under it seem to vanish into the sky.
 * It has the colours between `from` and `to` of a sky `band` high, and fades out downwards.
 */
export function skyFadeStops(
  gradient: SkyGradient,
  band: number,
  from: number,
  to: number,
): GradientStops {
  const labs = skyLabs(gradient);
  return evenStops(6, (t) => {
    const color = oklabToRgb(skyLabAt(labs, (from + (to - from) * t) / band));
    return lowerHex(color) + hexPair((1 - smoothstep(t)) * 255);
  });
}

const HONEY_GLOW = ['#FFE68A', '#FFD44D', '#F5C26B', '#F0AD6B', '#E9A23B'] as const;
const GLOW_REFERENCE = '#FFE14A';

/** The glow around the microphone: the five tones of honey, shifted to the chosen accent. */
export const accentGlow = keep((accent: AccentKey): readonly string[] => {
  if (accent === 'honey') return HONEY_GLOW;
  const reference = toLch(GLOW_REFERENCE);
  const fill = toLch(accentSwatches[accent].fill);
  return HONEY_GLOW.map((tone) => {
    const { L, chroma, hue } = toLch(tone);
    const turned = fill.hue + (hue - reference.hue) * 0.4;
    const strength = fill.chroma * Math.max(chroma / reference.chroma, 0.9);
    return upperHex(
      oklabToRgb({
        L: fill.L + (L - reference.L),
        A: strength * Math.cos(turned),
        B: strength * Math.sin(turned),
      }),
    );
  });
});

function toLch(color: string) {
  const { L, A, B } = toOklab(color);
  return { L, chroma: Math.hypot(A, B), hue: Math.atan2(B, A) };
}

/** The accent for thin lines on white, darkened until its contrast is 3:1. */
export const accentStroke = keep((accent: AccentKey): string => {
  let lab = toOklab(accentGlow(accent).at(-1) ?? accentSwatches[accent].fill);
  for (let step = 0; step < 20; step++) {
    const color = upperHex(oklabToRgb(lab));
    if (contrast(color, paletteLight.surface) >= 3) return color;
    lab = { ...lab, L: lab.L - 0.03 };
  }
  return upperHex(oklabToRgb(lab));
});

const WHITE = '#FFFFFF';
const DARK = paletteLight.ink;

/** The contrast that small text needs. */
const READABLE = 4.5;

// Orange deep enough for white text would be brown, and burgundy light enough for dark text pink.
const needsDark = (color: string) => contrast(color, WHITE) < 3.2;
const needsWhite = (color: string) => contrast(color, DARK) < 3;

/**
 * The colour, deepened or lightened until small text in `ink` is readable on it. It changes like
 * paint with more or fewer coats, and so stays vivid.
 */
function groundFor(ink: string, color: string): string {
  const { r, g, b } = readColor(color);
  const painted = (coats: number) => {
    const channel = (value: number) => 255 * (value / 255) ** coats;
    return upperHex({ r: channel(r), g: channel(g), b: channel(b) });
  };
  const step = ink === WHITE ? 0.02 : -0.02;
  let coats = 1;
  while (coats < 4 && contrast(painted(coats), ink) < READABLE) coats += step;
  return painted(coats);
}

/** Backgrounds in the colours of several members, and the ink for text that spans them all. */
export function sharedSurface(colors: readonly string[]): { fills: string[]; ink: string } {
  const ink = colors.some(needsDark) && !colors.some(needsWhite) ? DARK : WHITE;
  return { fills: colors.map((color) => groundFor(ink, color)), ink };
}

/** A background in a member's colour, on which small text is readable. */
export const memberSurface = keep((color: string): MemberSurfaceColors => {
  if (!HEX_COLOR.test(color)) return { fill: color, ink: WHITE, sub: `${WHITE}D1`, onWhite: color };
  let tone = readColor(color);
  for (let step = 0; step < 30 && 1.05 / (luminance(tone) + 0.05) < READABLE; step++) {
    tone = { r: tone.r * 0.92, g: tone.g * 0.92, b: tone.b * 0.92 };
  }
  const ink = needsDark(color) ? DARK : WHITE;
  return { fill: groundFor(ink, color), ink, sub: `${ink}D1`, onWhite: upperHex(tone) };
});

/** Caches each result: list rows need the same few colours over and over. */
function keep<Key extends string, Result>(compute: (key: Key) => Result): (key: Key) => Result {
  const kept = new Map<Key, Result>();
  return (key) => {
    const known = kept.get(key);
    if (known !== undefined) return known;
    const result = compute(key);
    kept.set(key, result);
    return result;
  };
}
