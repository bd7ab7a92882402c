/*
 * Draws the memory's sections as a horizontal row of chips, with the one whose key equals
 * `inForce` active. The selection isn't held here: a press goes to `onChoose`, and the new key
 * comes back as a prop. The row scrolls by itself when the active chip is laid out and when the
 * selection becomes EVERYTHING.
 */
import { type ComponentRef, useEffect, useRef } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { ActionChip } from '@/ui/sheet/kit';
import { EVERYTHING, type MemoryFilter } from '../memorySections';

/**
 * The side margin of the page. The rail cancels it with a negative margin, so chips scroll up to
 * the screen's edge, and the same padding inside lines the first chip up with the content.
 */
export const GUTTER = 20;

type Props = { filters: MemoryFilter[]; inForce: string; onChoose: (key: string) => void };

export function FilterChips({ filters, inForce, onChoose }: Props) {
  // Lets the row be scrolled from code. A chip at x = 200 is brought to 200 - 60 = 140, which
  // leaves a part of its neighbour visible; one at x = 40 gives 0.
  const rail = useRef<ComponentRef<typeof ScrollView>>(null);

  // A deep link, or a section that reappears, may select a chip beyond the edge.
  const bringIntoSight = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    rail.current?.scrollTo({ x: Math.max(0, layout.x - 3 * GUTTER), animated: false });

  // If the selected section disappears, the first chip is selected.
  useEffect(() => {
    // A chip that becomes active without a change of layout gets no layout event, so this case
    // needs an effect.
    if (inForce === EVERYTHING) rail.current?.scrollTo({ x: 0, animated: false });
  }, [inForce]);

  return (
    <ScrollView
      ref={rail}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.rail}
      contentContainerStyle={styles.chips}
    >
      {filters.map(({ key, label, count }) => (
        <View key={key} onLayout={(event) => key === inForce && bringIntoSight(event)}>
          <ActionChip
            label={`${label} · ${count}`}
            accessibilityRole="radio"
            active={key === inForce}
            onPress={() => onChoose(key)}
          />
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  rail: { flexGrow: 0, marginHorizontal: -GUTTER },
  chips: { gap: spacing.sm, paddingHorizontal: GUTTER },
});
