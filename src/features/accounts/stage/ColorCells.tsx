/*
 * Lets a member pick a colour from the palette, shown as a radio group of square cells. The choice
 * is a palette index that the parent owns: a press reports the index through `onChange`, and the
 * new `value` comes back down to mark one cell. Each cell then springs between its resting and its
 * chosen size by itself.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { memberColorNames, memberPalette, memberSurface, radius, useMotionReduced } from '@/design';
import { CheckIcon } from '@/design/icons';
import { Radio } from '@/ui/primitives/Radio';
import { bounce } from './bounce';

/**
 * The index counts from 0 but the spoken label from 1, so `value` 0 is the cell "Цвет 1".
 * Reordering the palette would change what a stored index means.
 */
type Props = {
  /** The chosen `colorKey`. */
  value: number;
  onChange: (colorKey: number) => void;
};

export function ColorCells({ value, onChange }: Props) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel="Твой цвет" style={styles.cells}>
      {memberPalette.map((color, colorKey) => (
        <ColorCell
          key={color}
          color={color}
          label={`Цвет ${colorKey + 1}`}
          name={memberColorNames[colorKey]}
          isChosen={colorKey === value}
          onChoose={() => onChange(colorKey)}
        />
      ))}
    </View>
  );
}

type CellProps = {
  color: string;
  label: string;
  name?: string;
  isChosen: boolean;
  onChoose: () => void;
};

function ColorCell({ color, label, name, isChosen, onChoose }: CellProps) {
  const { fill, ink } = memberSurface(color);
  const still = useMotionReduced();
  const target = isChosen ? 1 : 0;
  // Starts at the target, so a cell that is already chosen on mount has its full size at once.
  const grown = useSharedValue(target);

  useEffect(() => {
    grown.set(still ? target : withSpring(target, bounce(12)));
  }, [target, still, grown]);

  // A resting cell is drawn at 0.86 and the chosen one at 1. The spring overshoots, so the scale
  // briefly goes a little above 1.
  const bodyStyle = useAnimatedStyle(() => ({
    transform: [{ scale: 0.86 + 0.14 * grown.get() }],
  }));

  return (
    <Radio
      checked={isChosen}
      accessibilityLabel={label}
      accessibilityValue={{ text: name }}
      onPress={onChoose}
      style={styles.cell}
    >
      <Animated.View style={[styles.body, { backgroundColor: fill }, bodyStyle]}>
        {isChosen && <CheckIcon size={24} color={ink} />}
      </Animated.View>
    </Radio>
  );
}

/**
 * Cells of 20% make five per row. The negative margin cancels their padding of 4 at the outer
 * edges.
 */
const styles = StyleSheet.create({
  cells: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 22, marginHorizontal: -4 },
  cell: { width: '20%', aspectRatio: 1, padding: 4, borderRadius: radius.group },
  body: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
});
