/*
 * Draws one row of the grid, either animated or finished. FieldRow lays still dark cells under a
 * layer of lit ones and fades that whole layer in, so a row needs one animated style however many
 * days it has. LitRow ignores the clock and mixes both colours into a single cell. Both take their
 * days from daysOfRow, so the pattern is the same.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { out, T } from '../stage';
import { Cell } from './Cell';
import { daysOfRow, type World } from './world';

/** Story time: today's row lights up, then the others, from the nearest to the farthest. */
export const FIRST_LIGHT = T.yearEnd + 0.75;
const DARK = '#26262A';

type Props = { world: World; index: number; light: SharedValue<number> };

export const FieldRow = memo(function FieldRow({ world, index, light }: Props) {
  const { pitch, row } = world;
  const days = daysOfRow(world, index);
  const place = { world, y: pitch / 2 };

  const litStyle = useAnimatedStyle(() => {
    // A row five away from today's starts 0.15 s after FIRST_LIGHT and is done at 0.65 s. Field's
    // span for `light` has to reach the end of the farthest row.
    const at = FIRST_LIGHT + 0.03 * Math.abs(index - row);
    return { opacity: out(light.get(), at, at + 0.5) };
  });

  return (
    <View style={[styles.row, { top: index * pitch, height: pitch }]}>
      {days.map(({ column }) => (
        <Cell key={column} {...place} x={(column + 0.5) * pitch} color={DARK} />
      ))}
      <Animated.View style={[StyleSheet.absoluteFill, litStyle]}>
        {days.map(
          ({ column, light: lit }) =>
            lit && <Cell key={column} {...place} x={(column + 0.5) * pitch} {...lit} />,
        )}
      </Animated.View>
    </View>
  );
});

/** The row in its final state, with one view per day instead of a dark and a lit one. */
export const LitRow = memo(function LitRow({ world, index }: Omit<Props, 'light'>) {
  const { pitch } = world;
  return (
    <View style={[styles.row, { top: index * pitch, height: pitch }]}>
      {daysOfRow(world, index).map(({ column, light }) => (
        <Cell
          key={column}
          world={world}
          x={(column + 0.5) * pitch}
          y={pitch / 2}
          color={light ? onDark(light) : DARK}
        />
      ))}
    </View>
  );
});

/**
 * Gives the colour that a translucent cell over a dark one would show: at 0.32 a channel goes from
 * 38 towards 255 and stops near 107. Gamma 1 keeps this mix linear, as in plain alpha blending.
 */
const onDark = ({ color, opacity }: { color: string; opacity: number }) =>
  interpolateColor(opacity, [0, 1], [DARK, color], 'RGB', { gamma: 1 });

const styles = StyleSheet.create({ row: { position: 'absolute', left: 0, right: 0 } });
