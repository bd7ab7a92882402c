/*
 * Shows how many purchases are open and names the first few, in one of three forms: unknown, empty
 * or counted. The frame, text styles and placeholder come from the shared tile module, and only
 * the chips are styled here.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Purchase } from '@/contracts/lists';
import { purchaseChipLabel } from '@/contracts/rules/purchaseWording';
import { fontFamily, radius, useThemeColor } from '@/design';
import { EmptyTileMark, Tile, tileText, UnknownTile } from './Tile';

const CHIPS = 2;

/**
 * Spread into all three forms, so the title and the destination stay the same while the list
 * loads, empties or fills.
 */
const TILE = { title: 'Купить', address: '/lists?tab=purchases' } as const;

/** `toBuy` is null until the list has loaded. */
export function PurchasesTile({ toBuy }: { toBuy: readonly Purchase[] | null }) {
  const { label, secondaryLabel } = useThemeColor();
  // Null and an empty list differ: before loading, the tile must not claim that there is nothing
  // to buy.
  if (!toBuy) return <UnknownTile {...TILE} />;
  const spoken = `Купить: ${toBuy.length}`;

  if (toBuy.length === 0) {
    return (
      <Tile {...TILE} spoken={spoken}>
        <EmptyTileMark />
        <Text style={[tileText.hint, { color: secondaryLabel }]}>Список пуст</Text>
      </Tile>
    );
  }
  return (
    <Tile {...TILE} spoken={spoken}>
      <Text maxFontSizeMultiplier={1.15} style={[tileText.count, { color: label }]}>
        {toBuy.length}
      </Text>
      <View style={styles.chips}>
        {toBuy.slice(0, CHIPS).map((purchase) => (
          <Chip key={purchase.id} label={purchaseChipLabel(purchase)} />
        ))}
        {toBuy.length > CHIPS && <Chip label={`+${toBuy.length - CHIPS}`} />}
      </View>
    </Tile>
  );
}

/**
 * Used for names and for the rest: five purchases end in a chip «+3», and exactly two get no such
 * chip.
 */
function Chip({ label }: { label: string }) {
  const palette = useThemeColor();
  const colors = { backgroundColor: palette.track, color: palette.label };
  return (
    <Text numberOfLines={1} style={[styles.chip, colors]}>
      {label}
    </Text>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    maxWidth: '100%',
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: radius.full,
    overflow: 'hidden',
    fontFamily: fontFamily.textMedium,
    fontSize: 12,
    lineHeight: 16,
  },
});
