/*
 * Lays out the ten member colours as a radio group and passes presses on to the parent. It keeps
 * no choice of its own: the ring moves only once the parent hands back a new `value`.
 */
import { StyleSheet, View } from 'react-native';
import { memberColorByKey, memberPalette } from '@/design';
import { ColorSwatch } from './ColorSwatch';

/** Two rows of five, however wide the screen is. */
const ROWS = [
  [0, 1, 2, 3, 4],
  [5, 6, 7, 8, 9],
];

type Props = {
  /** The chosen `colorKey`. */
  value: number;
  /**
   * Passed to the swatches as it is, and called with the pressed key even if that is the current
   * `value`.
   */
  onChange: (colorKey: number) => void;
  /** The colours that other members have taken, from `takenColorKeys`. */
  takenBy?: ReadonlyMap<number, string>;
  disabled?: boolean;
};

export function MemberColorPicker({ value, onChange, takenBy, disabled = false }: Props) {
  // A key missing from `takenBy` gives an undefined `owner`, which is how a swatch knows that its
  // colour is free.
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel="Твой цвет" style={styles.rows}>
      {ROWS.map((keys) => (
        <View key={keys[0]} style={styles.row}>
          {keys.map((colorKey) => (
            <ColorSwatch
              key={colorKey}
              color={memberColorByKey(memberPalette, colorKey)}
              colorKey={colorKey}
              isChosen={colorKey === value}
              owner={takenBy?.get(colorKey)}
              disabled={disabled}
              onChoose={onChange}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: { flexDirection: 'row' },
});
