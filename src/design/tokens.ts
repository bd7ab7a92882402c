import type { TextStyle } from 'react-native';
import { elevation } from './platform/elevation';

export const motion = {
  press: { damping: 18, stiffness: 420, mass: 0.6 },
  /** A sheet that springs back after a drag too short to close it. */
  sheet: { damping: 26, stiffness: 260, mass: 1 },
  /** List items enter one after the other, from the eighth on all at once. */
  stagger: { stepMs: 45, maxSteps: 8 },
  duration: { closeMs: 220, microMs: 150 },
} as const;

export const CALM_MS = 240;

export const spacing = { xs: 4, sm: 8, md: 16, lg: 24, xl: 32, xxl: 48 } as const;

export const radius = { md: 12, lg: 16, card: 20, group: 24, xl: 28, full: 999 } as const;

export const shadows = {
  card: elevation(4),
  raised: elevation(16),
  bar: elevation(10),
  segThumb: elevation(2),
} as const;

/** `_description` is for platforms without elevation. Android needs only the height. */
export const shadowStyle = (_description: string, height: number) => elevation(height);

/** Room for the cards' shadows, which a horizontal ScrollView would clip, without extra height. */
export const cardRailRoom = {
  scroll: { marginTop: -16, marginBottom: -32 },
  content: { paddingTop: 16, paddingBottom: 32 },
} as const;

export const fontFamily = {
  text: 'Onest_400Regular',
  textMedium: 'Onest_500Medium',
  textSemi: 'Onest_600SemiBold',
  textBold: 'Onest_700Bold',
  textHeavy: 'Onest_800ExtraBold',
  display: 'Geologica_600SemiBold',
  displaySemi: 'Geologica_700Bold',
  displayBold: 'Geologica_800ExtraBold',
  brand: 'Geologica_700Bold',
} as const;

export const text = {
  largeTitle: {
    fontSize: 34,
    lineHeight: 40,
    fontFamily: fontFamily.displaySemi,
    letterSpacing: -1,
  },
  title: {
    fontSize: 24,
    lineHeight: 30,
    fontFamily: fontFamily.displaySemi,
    letterSpacing: -0.6,
  },
  heading: { fontSize: 17, lineHeight: 22, fontFamily: fontFamily.textSemi },
  time: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.display },
  body: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.text },
  bodyMedium: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textMedium },
  subhead: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.text },
  caption: { fontSize: 11, lineHeight: 14, fontFamily: fontFamily.textMedium },
  eyebrow: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textHeavy, letterSpacing: 0.9 },
  screenTitle: {
    fontSize: 32,
    lineHeight: 37,
    fontFamily: fontFamily.displaySemi,
    letterSpacing: -1,
  },
} as const satisfies Record<string, TextStyle>;

export type TextVariant = keyof typeof text;
