import { ENTRY_CANVAS, type Palette, paletteDark } from '@/design';

/** White on nearly black, whatever theme and accent the member prefers elsewhere. */
export const stagePalette: Palette = {
  ...paletteDark,
  background: ENTRY_CANVAS,
  surface: '#1C1C20',
  track: '#1C1C20',
  ink: '#FFFFFF',
  label: '#FFFFFF',
  labelContrast: ENTRY_CANVAS,
  secondaryLabel: 'rgba(255, 255, 255, 0.62)',
  tertiaryLabel: 'rgba(255, 255, 255, 0.45)',
  muted: 'rgba(255, 255, 255, 0.45)',
  chevron: 'rgba(255, 255, 255, 0.3)',
  chevronFaint: '#26262B',
  separator: 'rgba(255, 255, 255, 0.14)',
  accent: '#FFFFFF',
  accentContrast: ENTRY_CANVAS,
  accentText: 'rgba(255, 255, 255, 0.78)',
  overSky: 'rgba(255, 255, 255, 0.1)',
};
