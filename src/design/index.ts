export {
  AppearanceContext,
  AppearanceProvider,
  type AppearanceValue,
  useAppearance,
  useMotionReduced,
  useThemeColor,
} from './AppearanceProvider';
export {
  type AppearancePrefs,
  DEFAULT_APPEARANCE,
  parseAppearance,
  resolvePalette,
  resolveScheme,
  type ThemePreference,
} from './appearance';
export {
  accentGlow,
  accentStroke,
  type GradientStops,
  type MemberSurfaceColors,
  memberSurface,
  sharedSurface,
  skyFadeStops,
  skyStops,
} from './colorMaths';
export { memberColorByKey, memberColorOf } from './memberColors';
export {
  type AccentKey,
  type AccentSwatch,
  accentSwatches,
  demoMemberColors,
  ENTRY_CANVAS,
  memberColorNames,
  memberPalette,
  type Palette,
  paletteDark,
  paletteLight,
  type Scheme,
} from './palettes';
export {
  type SkyColors,
  type SkyLook,
  type SkyPhase,
  type SkyPreference,
  skyLook,
  skyPhaseOf,
  skyPhases,
} from './sky';
export {
  CALM_MS,
  cardRailRoom,
  fontFamily,
  motion,
  radius,
  shadowStyle,
  shadows,
  spacing,
  type TextVariant,
  text,
} from './tokens';
export {
  calmDrop,
  calmEasing,
  calmEnter,
  calmLayout,
  calmPop,
  calmSlide,
  calmTiming,
  calmTurn,
  GLIDE_MS,
} from './transitions';
