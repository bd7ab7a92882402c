/**
 * Holds the app's colours as constant tables. The light palette sets the list of colour keys, and
 * the dark one is typed from it, so both themes answer to the same keys. Accent swatches carry one
 * fill for both schemes and a soft tint for each. Member colours are written as pairs and split
 * into two parallel lists, so one index finds both a colour and its spoken name.
 */
export type Scheme = 'light' | 'dark';

/** Colours by purpose. Components use these keys, never colour values. */
export const paletteLight = {
  accent: '#FFD23F',
  accentContrast: '#191613',
  accentText: '#5D4A37',
  accentSoft: '#FFF6C7',
  sage: 'rgba(25, 22, 19, 0.08)',
  ink: '#191613',
  background: '#FBF7F1',
  surface: '#FFFFFF',
  label: '#191613',
  labelContrast: '#FFFFFF',
  onMember: '#FFFFFF',
  secondaryLabel: '#5E584F',
  tertiaryLabel: '#756E64',
  muted: '#756E64',
  tabLabelActive: '#191613',
  tabInactive: '#756E64',
  chevron: '#BDB5AA',
  chevronFaint: '#E3DDD3',
  success: '#2E9461',
  /** For small letters, in it or on it. */
  successStrong: '#237A4E',
  separator: '#EBE4D9',
  danger: '#D23B2E',
  reminder: '#F6F0E6',
  barFill: 'rgba(255, 255, 255, 0.5)',
  barStroke: 'rgba(25, 22, 19, 0.06)',
  tabActiveFill: 'rgba(25, 22, 19, 0.08)',
  scrim: 'rgba(255, 255, 255, 0.55)',
  sheetBackdrop: '#191613',
  menuLabel: '#3F382F',
  glassFill: 'rgba(255, 255, 255, 0.38)',
  glassStroke: 'rgba(25, 22, 19, 0.06)',
  glassRim: 'rgba(255, 255, 255, 0.85)',
  glassShadow: 'rgba(40, 34, 28, 0.16)',
  glowVeil: 'rgba(255, 255, 255, 0.04)',
  wheelFade: ['rgba(255, 253, 249, 0.92)', 'rgba(255, 253, 249, 0)'] as readonly [string, string],
  conflict: '#B3261E',
  track: 'rgba(25, 22, 19, 0.08)',
  chipOnGlass: '#FFFFFF',
  overSky: 'rgba(255, 255, 255, 0.85)',
  overSkySoft: 'rgba(255, 255, 255, 0.5)',
  telegram: '#2AABEE',
};

/**
 * Derived from the light palette, which has no `as const`: its colours widen to `string`, so
 * another palette may hold other values but must have the same keys. Only `wheelFade` needs its
 * cast there, or it would widen to an array of unknown length.
 */
export type Palette = Readonly<typeof paletteLight>;

/**
 * The annotation makes the compiler reject a missing or an extra key, so a new colour must be
 * added to both palettes together. It also types `wheelFade` as a pair, so no cast is needed here.
 */
export const paletteDark: Palette = {
  accent: '#FFD23F',
  accentContrast: '#191613',
  accentText: '#E6CFA0',
  accentSoft: '#3A3420',
  sage: 'rgba(255, 255, 255, 0.14)',
  ink: '#F4EFE6',
  background: '#14120F',
  surface: '#24211D',
  label: '#F4EFE6',
  labelContrast: '#14120F',
  onMember: '#FFFFFF',
  secondaryLabel: '#B5AC9F',
  tertiaryLabel: '#9A9185',
  muted: '#9A9185',
  tabLabelActive: '#F4EFE6',
  tabInactive: '#B5AC9F',
  chevron: '#6A6258',
  chevronFaint: '#3A352F',
  success: '#4CB57F',
  successStrong: '#4CB57F',
  separator: '#3A352F',
  danger: '#F2685C',
  reminder: '#2B2721',
  barFill: 'rgba(38, 38, 42, 0.55)',
  barStroke: 'rgba(255, 255, 255, 0.08)',
  tabActiveFill: 'rgba(255, 255, 255, 0.14)',
  scrim: 'rgba(20, 18, 15, 0.6)',
  sheetBackdrop: '#000000',
  menuLabel: '#E6DFD3',
  glassFill: 'rgba(38, 38, 42, 0.42)',
  glassStroke: 'rgba(255, 255, 255, 0.08)',
  glassRim: 'rgba(255, 255, 255, 0.22)',
  glassShadow: 'rgba(0, 0, 0, 0.45)',
  glowVeil: 'rgba(0, 0, 0, 0.04)',
  wheelFade: ['rgba(36, 33, 29, 0.92)', 'rgba(36, 33, 29, 0)'],
  conflict: '#F2685C',
  track: 'rgba(255, 255, 255, 0.14)',
  chipOnGlass: 'rgba(255, 255, 255, 0.14)',
  overSky: 'rgba(36, 33, 29, 0.88)',
  overSkySoft: 'rgba(36, 33, 29, 0.55)',
  telegram: '#2AABEE',
};

/**
 * `accentSwatches` is a Record over these keys, so a new key doesn't compile until it has a
 * swatch.
 */
export type AccentKey = 'honey' | 'orange' | 'mint' | 'lavender';

/**
 * Honey repeats the accent values of both palettes: its fill, contrast and soft tints equal
 * `accent`, `accentContrast` and the two `accentSoft` colours. Change them together, or the two
 * sources will disagree.
 */
export type AccentSwatch = Readonly<{
  /** What the accent picker says. */
  name: string;
  /**
   * One value for both schemes, unlike the soft tints.
   */
  fill: string;
  /** Content on the fill. */
  contrast: string;
  /**
   * Honey's is the light palette's `accentSoft`, #FFF6C7.
   */
  softLight: string;
  /**
   * Honey's is the dark palette's `accentSoft`, #3A3420.
   */
  softDark: string;
}>;

/** In the order of the accent picker. */
export const accentSwatches: Readonly<Record<AccentKey, AccentSwatch>> = {
  honey: {
    name: 'Жёлтый',
    fill: '#FFD23F',
    contrast: '#191613',
    softLight: '#FFF6C7',
    softDark: '#3A3420',
  },
  orange: {
    name: 'Оранжевый',
    fill: '#D34619',
    contrast: '#FFFFFF',
    softLight: '#FFE6DA',
    softDark: '#3E2419',
  },
  mint: {
    name: 'Мятный',
    fill: '#7ED9B5',
    contrast: '#161513',
    softLight: '#E2F6EE',
    softDark: '#1F3A30',
  },
  lavender: {
    name: 'Сиреневый',
    fill: '#C9B8FF',
    contrast: '#161513',
    softLight: '#EFEAFF',
    softDark: '#2E2A45',
  },
};

/**
 * The position of a row is its `colorKey`, so inserting, removing or reordering rows would
 * recolour existing members; add new ones at the end. Key 3, for example, gives #D98E2B and
 * «оранжевый». The keys run from 0 to 9.
 */
const memberColors = [
  ['#963D4A', 'бордовый'],
  ['#4E93A6', 'бирюзовый'],
  ['#C06A86', 'розовый'],
  ['#D98E2B', 'оранжевый'],
  ['#5C7FB8', 'синий'],
  ['#C2674A', 'терракотовый'],
  ['#5E5E5E', 'серый'],
  ['#7E6B9E', 'фиолетовый'],
  ['#55874E', 'зелёный'],
  ['#8F9A3D', 'оливковый'],
] as const;

/** A member's colour stands at their `colorKey`. The same in light and dark. */
export const memberPalette: readonly string[] = memberColors.map(([color]) => color);

/** For screen readers. */
export const memberColorNames: readonly string[] = memberColors.map(([, name]) => name);

/** The background of the screens before sign-in: dark in both themes. */
export const ENTRY_CANVAS = '#0D0D0F';

/** The family of the onboarding story. */
export const demoMemberColors = {
  vera: '#963D4A',
  gleb: '#4E93A6',
  lev: '#D98E2B',
  asya: '#C06A86',
} as const;
