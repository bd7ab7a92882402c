import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import type { Tilt } from '../overlay/useTilt';
import { ease, out, T } from '../stage';
import { Cell } from './Cell';
import { useRowsAround } from './useRowsAround';
import { daysOfRow, type World } from './world';

const FIRST_LIGHT = T.yearEnd + 0.75;
const DARK = '#26262A';

type Props = {
  world: World;
  /** A time of the story; the skip has one of its own. */
  u: SharedValue<number>;
  /** How much larger than at rest the field is at that time. */
  zoom: (u: number) => number;
  tilt: Tilt;
  children?: ReactNode;
};

/** The year, seen from so near that today covers everything, and then from further and further. */
export function Field({ world, u, zoom, tilt, children }: Props) {
  const { W, H, tx, ty, rows, row } = world;
  // Stands still while no row lights up, and the rows have nothing to do.
  const light = useDerivedValue(() =>
    Math.min(FIRST_LIGHT + 0.03 * rows + 0.5, Math.max(FIRST_LIGHT, u.get())),
  );

  const style = useAnimatedStyle(() => {
    const now = u.get();
    const k = ease(now, T.year, T.yearEnd);
    return {
      opacity: now >= T.year ? 1 : 0,
      transform: [
        { translateX: (W / 2 - tx) * (1 - k) + tilt.x.get() * 10 },
        { translateY: (H / 2 - ty) * (1 - k) + tilt.y.get() * 10 },
        { scale: zoom(now) },
      ],
    };
  });

  return (
    <Animated.View
      style={[styles.field, { width: W, height: H, transformOrigin: [tx, ty, 0] }, style]}
    >
      {useRowsAround(row, rows).map((index) => (
        <FieldRow key={index} world={world} index={index} light={light} />
      ))}
      {children}
    </Animated.View>
  );
}

type RowProps = { world: World; index: number; light: SharedValue<number> };

const FieldRow = memo(function FieldRow({ world, index, light }: RowProps) {
  const { pitch, row } = world;
  const days = daysOfRow(world, index);
  const place = { world, y: pitch / 2 };

  const litStyle = useAnimatedStyle(() => {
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

const styles = StyleSheet.create({
  field: { position: 'absolute', left: 0, top: 0 },
  row: { position: 'absolute', left: 0, right: 0 },
});
