/*
 * Draws one level as a radio tile with an icon, a name and a short note. The level picks its texts
 * and icon from a table, the parent says whether it is selected, and a tap reports the level back.
 * Selection decides the colours first; a press shows only on a tile that isn't selected.
 */
import { StyleSheet, useWindowDimensions } from 'react-native';
import type { ProactiveLevel } from '@/contracts/proactiveLevels';
import { fontFamily, radius, useThemeColor } from '@/design';
import { Glyph } from '@/design/icons';
import { Radio } from '@/ui/primitives/Radio';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { usePressed } from '@/ui/usePressed';
import { PROACTIVE_LEVEL_TEXTS } from './levelTexts';

type Props = {
  level: ProactiveLevel;
  selected: boolean;
  onSelect: (level: ProactiveLevel) => void;
};

export function LevelTile({ level, selected, onSelect }: Props) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  // The tile displays `short`, while `sub` goes only into the accessibility label.
  const { label, short, sub, icon } = PROACTIVE_LEVEL_TEXTS[level];
  // The hook renders the tile again when the font size changes. At a scale of 1.5 the minimum
  // width grows from 86 to 129.
  const { fontScale } = useWindowDimensions();
  // Background of an unselected tile. A selected one stays on ink even when pressed, since its
  // icon and texts use the contrast colour.
  const resting = pressed ? palette.track : palette.surface;

  return (
    <Radio
      {...pressHandlers}
      checked={selected}
      accessibilityLabel={`${label}. ${sub}`}
      onPress={() => onSelect(level)}
      style={[
        styles.tile,
        // With a large font the tiles wrap into a second row before a word breaks.
        { minWidth: 86 * fontScale, backgroundColor: selected ? palette.ink : resting },
      ]}
    >
      <Glyph name={icon} size={22} color={selected ? palette.labelContrast : palette.label} />
      <ThemedText style={[styles.label, selected && { color: palette.labelContrast }]}>
        {label}
      </ThemedText>
      <ThemedText
        variant="caption"
        style={{ color: selected ? palette.labelContrast : palette.secondaryLabel }}
      >
        {short}
      </ThemedText>
    </Radio>
  );
}

/**
 * A zero basis with equal growth gives the tiles in a row equal widths, whatever their texts, as
 * long as the minimum width allows it.
 */
const styles = StyleSheet.create({
  tile: {
    flexGrow: 1,
    flexBasis: 0,
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 14,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  label: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textSemi },
});
