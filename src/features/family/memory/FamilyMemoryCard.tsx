/*
 * Draws the family memory's card: a mascot with a summary line and, once there are items, up to
 * three of them as tiles. The whole card is one button that opens `/memory`. The component is
 * exported only through `memorySection`, as a key with its view.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import type { MemoryItem } from '@/contracts/memory';
import { useFamilyMemory } from '@/data/family/memory';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { MascotSays } from './MascotSays';
import { memoryHubSub } from './memoryWording';

const TILES = 3;

/** Opens the memory from the Family tab, and shows the beginning of it. */
function FamilyMemoryCard() {
  const { surface } = useThemeColor();
  const { data: items } = useFamilyMemory();
  // The length is undefined until the data arrives, which gives a neutral line. Zero gives a hint
  // on how to add something, so the two must not be merged.
  const subtitle = memoryHubSub(items?.length);

  // The button's own accessibility label stands in for its contents, so a screen reader hears the
  // summary and not the tiles.
  return (
    <View style={styles.section}>
      <SectionHeader label="ПАМЯТЬ СЕМЬИ" />
      <PressScale
        to={0.99}
        accessibilityRole="button"
        accessibilityLabel={`Память семьи: ${subtitle}`}
        onPress={() => router.push('/memory', { dangerouslySingular: true })}
        style={[styles.card, { backgroundColor: surface }]}
      >
        <MascotSays size={40} title="Что Тамиро знает" line={subtitle} />
        {items && items.length > 0 && (
          <View style={styles.tiles}>
            {items.slice(0, TILES).map((item) => (
              <Tile key={item.id} item={item} />
            ))}
          </View>
        )}
      </PressScale>
    </View>
  );
}

export const memorySection = { key: 'memory', View: FamilyMemoryCard };

function Tile({ item: { label, text } }: { item: MemoryItem }) {
  const palette = useThemeColor();
  // The label is chosen with a ternary because `label && …` would leave an empty string directly
  // inside a `View`, and React Native allows text only inside `Text`.
  return (
    <View style={[styles.tile, { backgroundColor: palette.track }]}>
      {label ? (
        <ThemedText
          variant="subhead"
          numberOfLines={1}
          style={[styles.label, { color: palette.label }]}
        >
          {label}
        </ThemedText>
      ) : null}
      <ThemedText variant="subhead" numberOfLines={2} style={{ color: palette.label }}>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: spacing.sm },
  card: { gap: 12, padding: spacing.md, borderRadius: radius.group, borderCurve: 'continuous' },
  tiles: { gap: 6 },
  tile: {
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: radius.md,
    borderCurve: 'continuous',
  },
  label: { fontFamily: fontFamily.textBold },
});
