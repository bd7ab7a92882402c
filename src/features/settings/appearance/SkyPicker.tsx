/*
 * Offers the sky preferences as rows, each with a small gradient, a title and an explanation. The
 * swatches are built from the skies of the current scheme, so they change with the theme. The
 * choice itself is held by the caller: a tap passes the value up, and the border follows when it
 * returns.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { radius, type SkyPreference, skyPhases, spacing, useAppearance } from '@/design';
import { Radio } from '@/ui/primitives/Radio';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typesetSmall } from '@/ui/typeset';
import { Block } from './Block';

/**
 * The rows appear in this order. Each value also has to be a key of `swatches` below, or indexing
 * it there is a type error.
 */
const SKIES: readonly { value: SkyPreference; title: string; subtitle: string }[] = [
  { value: 'auto', title: 'По времени суток', subtitle: 'Утро, день, вечер и ночь — само' },
  { value: 'morning', title: 'Всегда утро', subtitle: 'Утреннее небо весь день' },
  { value: 'none', title: 'Без неба', subtitle: 'Спокойный фон без градиента' },
];

type Props = { value: SkyPreference; onChange: (sky: SkyPreference) => void };

export function SkyPicker({ value, onChange }: Props) {
  const { scheme, palette } = useAppearance();
  // Takes the phases of the scheme in use now, so with a dark theme the swatches show the dark
  // skies.
  const { morning, day, evening, night } = skyPhases[scheme];
  // The automatic sky runs through all four phases in one gradient, from morning at the top left
  // to night at the bottom right. 'none' repeats the background because a gradient takes at least
  // two colours; two equal ones look flat. `as const` keeps these lists as tuples, so their length
  // is known to the type checker.
  const swatches = {
    auto: [morning.top, day.top, evening.mid, night.top],
    morning: [morning.top, morning.mid],
    none: [palette.background, palette.background],
  } as const;

  return (
    <Block label="НЕБО" index={1}>
      <View accessibilityRole="radiogroup" accessibilityLabel="Небо" style={styles.list}>
        {SKIES.map((sky) => {
          // An unchecked row has a border in its own surface colour. It can't be seen, but it
          // keeps its width of 1.5, so the contents don't move when the row is chosen.
          const checked = sky.value === value;
          return (
            <Radio
              key={sky.value}
              checked={checked}
              onPress={() => onChange(sky.value)}
              style={[
                styles.row,
                {
                  backgroundColor: palette.surface,
                  borderColor: checked ? palette.ink : palette.surface,
                },
              ]}
            >
              <LinearGradient
                colors={swatches[sky.value]}
                start={{ x: 0, y: 0 }}
                end={{ x: 1, y: 1 }}
                style={[styles.swatch, { borderColor: palette.separator }]}
              />
              <View style={styles.texts}>
                <ThemedText variant="bodyMedium">{sky.title}</ThemedText>
                <ThemedText variant="subhead">{typesetSmall(sky.subtitle)}</ThemedText>
              </View>
            </Radio>
          );
        })}
      </View>
    </Block>
  );
}

/**
 * The text column takes the width left by the swatch of 44, and `minWidth: 0` lets it shrink and
 * wrap in a browser.
 */
const styles = StyleSheet.create({
  list: { gap: spacing.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderWidth: 1.5,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  swatch: {
    width: 44,
    height: 44,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.md,
    borderCurve: 'continuous',
  },
  texts: { flex: 1, minWidth: 0 },
});
