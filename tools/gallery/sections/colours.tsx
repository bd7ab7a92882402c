/*
 * Draws the current theme's palette, the accents and the family's colours as they come from the
 * design module. The names and values are listed from its tables, so the page follows them when
 * they change. `Swatch` paints the first two groups, while family colours are shown as text, to
 * judge how readable they are.
 */
import { View } from 'react-native';
import {
  type AccentKey,
  accentGlow,
  accentStroke,
  accentSwatches,
  memberPalette,
  memberSurface,
  radius,
  useThemeColor,
} from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Sample } from '../Sample';

export const title = 'Цвета';

/**
 * A palette entry may be a list of colours and not a single string, and then only its first colour
 * is shown. Colours serve as React keys in the accent rows and in the family's group, so they have
 * to differ within one row or group.
 */
export default function Colours() {
  const palette = useThemeColor();
  return (
    <>
      <Sample name="Палитра" row>
        {Object.entries(palette).map(([key, value]) => (
          <View key={key} style={{ width: 80, gap: 2 }}>
            <Swatch color={typeof value === 'string' ? value : value[0]} />
            <ThemedText variant="caption" numberOfLines={1} style={{ fontSize: 9 }}>
              {key}
            </ThemedText>
          </View>
        ))}
      </Sample>
      <Sample name="Акценты: сияние и линия">
        {(Object.keys(accentSwatches) as AccentKey[]).map((accent) => (
          <View key={accent} style={{ flexDirection: 'row', gap: 4 }}>
            {[...accentGlow(accent), accentStroke(accent)].map((color) => (
              <Swatch key={color} color={color} />
            ))}
          </View>
        ))}
      </Sample>
      <Sample name="Цвета семьи: на цвете и на белом" row>
        {memberPalette.map((color) => {
          // `ink` is the text colour on `fill`, and `onWhite` is the one for a white ground. That
          // ground is written as a literal, so it stays white in a dark theme too.
          const { fill, ink, onWhite } = memberSurface(color);
          return (
            <View key={color} style={{ width: 62, borderRadius: radius.md, overflow: 'hidden' }}>
              <ThemedText style={{ backgroundColor: fill, color: ink, padding: 8 }}>Лев</ThemedText>
              <ThemedText style={{ backgroundColor: '#FFFFFF', color: onWhite, padding: 8 }}>
                Лев
              </ThemedText>
            </View>
          );
        })}
      </Sample>
    </>
  );
}

/**
 * In an accent row the swatches grow to share the width equally. The border keeps a swatch visible
 * when its colour matches the background.
 */
function Swatch({ color }: { color: string }) {
  const { separator } = useThemeColor();
  return (
    <View
      style={{
        height: 32,
        minWidth: 32,
        flexGrow: 1,
        backgroundColor: color,
        borderRadius: radius.md,
        borderWidth: 1,
        borderColor: separator,
      }}
    />
  );
}
