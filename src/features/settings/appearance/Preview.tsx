/*
 * Draws a small, lifeless copy of the day screen: sky, mascot, time, one event and the bottom bar.
 * The preferences, scheme and palette come straight from `useAppearance`, so the card changes
 * together with the pickers. The phase from the caller selects a fixed moment, whose hour decides
 * the sky and whose label and time become the headings. The member's colour paints the event.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import {
  fontFamily,
  memberSurface,
  radius,
  type SkyPhase,
  shadows,
  skyLook,
  skyStops,
  useAppearance,
} from '@/design';
import { MicIcon } from '@/design/icons';
import { Mascot } from '@/ui/mascot';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { phaseOf } from './phases';

/**
 * `phase` has an effect only while the sky preference is 'auto'.
 */
type Props = { phase: SkyPhase; myColor: string };

/**
 * The start of a day in the app, in the chosen colours. The preview has a fixed size, so it ignores
 * the phone's font size: larger texts would overlap.
 */
export function Preview({ phase, myColor }: Props) {
  const { prefs, scheme, palette } = useAppearance();
  // The skies that don't follow the clock use the morning moment. If the caller passes 'evening',
  // an automatic sky gives 18:05 and hour 18, but 'morning' and 'none' both give 06:40 and hour 7.
  const { label, time, hour } = phaseOf(prefs.sky === 'auto' ? phase : 'morning');
  // `ink` is the colour of the two headings, which lie on the sky. Without a gradient no sky is
  // drawn, and the card's own background shows.
  const { gradient, ink } = skyLook(prefs.sky, hour, scheme, palette);
  // Gives the fill and the text colour together, so the event's texts use its `ink` and not a
  // colour of the palette.
  const event = memberSurface(myColor);

  // `accessible` makes the card one image for screen readers. The made-up time and event aren't
  // separate stops. The gradient comes first among the children because later ones are drawn over
  // it.
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel="Превью оформления"
      style={[styles.card, { backgroundColor: palette.background, borderColor: palette.separator }]}
    >
      {gradient && <LinearGradient {...skyStops(gradient)} style={styles.sky} />}
      <Mascot variant="full" size={110} style={styles.mascot} />
      <ThemedText allowFontScaling={false} variant="eyebrow" style={{ color: ink }}>
        {prefs.sky === 'none' ? 'СЕГОДНЯ' : label.toUpperCase()}
      </ThemedText>
      <ThemedText allowFontScaling={false} variant="largeTitle" style={{ color: ink }}>
        {time}
      </ThemedText>
      <View style={[styles.event, { backgroundColor: event.fill }]}>
        <ThemedText allowFontScaling={false} variant="caption" style={{ color: event.ink }}>
          18:30
        </ThemedText>
        <ThemedText allowFontScaling={false} variant="bodyMedium" style={{ color: event.ink }}>
          Собрание
        </ThemedText>
      </View>
      <View style={styles.bar}>
        <View style={[styles.tab, { backgroundColor: palette.tabActiveFill }]}>
          <ThemedText
            allowFontScaling={false}
            variant="subhead"
            style={[styles.tabLabel, { color: palette.tabLabelActive }]}
          >
            Сегодня
          </ThemedText>
        </View>
        <View style={[styles.voice, { backgroundColor: palette.accent }]}>
          <MicIcon size={20} color={palette.accentContrast} />
        </View>
      </View>
    </View>
  );
}

/**
 * The sky covers the top 170 of the card's 232 points, and plain background shows below it.
 * `overflow: 'hidden'` cuts the sky to the rounded corners. Mascot and bar are placed absolutely,
 * so they take no room from the texts: a change to the height has to be checked against overlaps.
 */
const styles = StyleSheet.create({
  card: {
    height: 232,
    padding: 18,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.group,
    borderCurve: 'continuous',
    overflow: 'hidden',
    ...shadows.card,
  },
  sky: { position: 'absolute', top: 0, left: 0, right: 0, height: 170 },
  mascot: { position: 'absolute', top: 18, right: 14 },
  event: {
    alignSelf: 'flex-start',
    marginTop: 14,
    minWidth: 132,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: radius.lg,
    borderCurve: 'continuous',
  },
  bar: { position: 'absolute', right: 14, bottom: 14, flexDirection: 'row', gap: 8 },
  tab: { height: 44, paddingHorizontal: 18, justifyContent: 'center', borderRadius: radius.full },
  tabLabel: { fontFamily: fontFamily.textSemi },
  voice: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
});
