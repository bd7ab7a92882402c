import { StyleSheet, View } from 'react-native';
import { memberPalette } from '@/design';
import { ColorSwatch } from './ColorSwatch';

type Props = {
  /** The chosen `colorKey`. */
  value: number;
  onChange: (colorKey: number) => void;
  /** Who holds which colour already, as `takenColorKeys` tells it. */
  takenBy?: ReadonlyMap<number, string>;
  disabled?: boolean;
};

export function MemberColorPicker({ value, onChange, takenBy, disabled = false }: Props) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel="Твой цвет" style={styles.grid}>
      {memberPalette.map((color, colorKey) => (
        <ColorSwatch
          key={color}
          color={color}
          colorKey={colorKey}
          isChosen={colorKey === value}
          owner={takenBy?.get(colorKey)}
          disabled={disabled}
          onChoose={onChange}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10 },
});
