/*
 * Shows bought purchases as wrapping chips, a press on which asks for the purchase to be put back
 * on the list. The state lives with the caller: `isReturning` tells which chips are on their way
 * back, and `onReturn` starts the return. Chips are keyed by purchase id, so one keeps its
 * identity when its neighbours leave.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LayoutAnimationConfig } from 'react-native-reanimated';
import type { Purchase } from '@/contracts/lists';
import { purchaseChipLabel } from '@/contracts/rules/purchaseWording';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { MotionChip } from '@/ui/lists/MotionChip';
import type { NextRow } from '@/ui/lists/useNextRow';
import { Press } from '@/ui/primitives/Press';

type Props = {
  purchases: Purchase[];
  /**
   * Asked once per chip on each render of the list; the chip itself receives only the answer.
   */
  isReturning: (purchase: Purchase) => boolean;
  noteStop: NextRow['noteStop'];
  onReturn: (id: string, title: string) => void;
};

/**
 * The rest, `noteStop` and `onReturn`, goes to the chips as it is. If the caller passes new
 * functions on each render, `memo` on the chip saves nothing.
 */
export function BoughtChips({ purchases, isReturning, ...chip }: Props) {
  return (
    // Chips that scrolling mounts and unmounts don't animate. On a phone this needs the view
    // inside, which would otherwise be flattened away.
    <LayoutAnimationConfig skipEntering skipExiting>
      <View collapsable={false} style={styles.chips}>
        {purchases.map((purchase) => (
          <BoughtChip
            key={purchase.id}
            purchase={purchase}
            isReturning={isReturning(purchase)}
            {...chip}
          />
        ))}
      </View>
    </LayoutAnimationConfig>
  );
}

type ChipProps = Omit<Props, 'purchases' | 'isReturning'> & {
  purchase: Purchase;
  isReturning: boolean;
};

/**
 * While the purchase is returning, the chip loses its strike-through and changes colour at once,
 * and further presses do nothing, so one return isn't requested twice. It stays mounted until the
 * caller drops the purchase from the list.
 */
const BoughtChip = memo(function BoughtChip(chip: ChipProps) {
  const { purchase, isReturning, noteStop, onReturn } = chip;
  const { id, title } = purchase;
  const palette = useThemeColor();
  const label = purchaseChipLabel(purchase);
  return (
    <MotionChip>
      <Press
        ref={(stop) => noteStop(id, stop)}
        accessibilityRole="button"
        accessibilityLabel={`Вернуть в список: ${label}`}
        aria-busy={isReturning}
        hitSlop={4}
        onPress={() => isReturning || onReturn(id, title)}
        style={[styles.chip, { backgroundColor: isReturning ? palette.surface : palette.sage }]}
      >
        <Text
          numberOfLines={1}
          style={[styles.label, { color: palette.secondaryLabel }, !isReturning && styles.bought]}
        >
          {label}
        </Text>
      </Press>
    </MotionChip>
  );
});

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, paddingBottom: spacing.sm },
  chip: { height: 36, paddingHorizontal: 14, borderRadius: radius.full, justifyContent: 'center' },
  label: { fontFamily: fontFamily.textMedium, fontSize: 15, lineHeight: 20 },
  bought: { textDecorationLine: 'line-through' },
});
