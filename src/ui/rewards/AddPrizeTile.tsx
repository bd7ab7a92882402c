/*
 * Draws a dashed tile with a plus, shaped to stand in the same grid cell as its neighbours. It
 * holds no state: a press goes straight to the caller.
 */
import type { Ref } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PlusIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { tileShape } from './TileGrid';

/**
 * The ref reaches the pressable tile and not the cell around it, so measuring it gives the dashed
 * outline.
 */
type Props = { ref?: Ref<ViewInstance>; onPress: () => void };

/**
 * The spoken label is fuller than the visible «Приз», which alone wouldn't tell that a new one is
 * added.
 */
export function AddPrizeTile({ ref, onPress }: Props) {
  const palette = useThemeColor();
  return (
    <View style={tileShape.cell}>
      <PressScale
        ref={ref}
        accessibilityRole="button"
        accessibilityLabel="Новый приз"
        onPress={onPress}
        style={[styles.tile, { borderColor: palette.chevron }]}
      >
        <View style={[styles.well, { backgroundColor: palette.track }]}>
          <PlusIcon size={18} color={palette.label} />
        </View>
        <Text style={[styles.label, { color: palette.secondaryLabel }]}>Приз</Text>
      </PressScale>
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The colours are set in the component, because they depend on the current palette.
 */
const styles = StyleSheet.create({
  tile: {
    ...centred,
    flexGrow: 1,
    gap: 6,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderRadius: radius.lg,
  },
  well: { ...centred, width: 34, height: 34, borderRadius: radius.full },
  label: { fontFamily: fontFamily.textBold, fontSize: 13, lineHeight: 18 },
});
