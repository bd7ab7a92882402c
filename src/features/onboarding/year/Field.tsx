import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import type { Tilt } from '../overlay/useTilt';
import { ease, T } from '../stage';
import { useSpan } from '../useSpan';
import { FIRST_LIGHT, FieldRow, LitRow } from './FieldRow';
import { useRowsAround } from './useRowsAround';
import type { World } from './world';

type Props = {
  world: World;
  /** Story time in seconds. The skip passes a time of its own. */
  u: SharedValue<number>;
  /** Zoom of the field at that time. 1 is its normal size. */
  zoom: (u: number) => number;
  tilt: Tilt;
  /** Whether the year is lit from the start. */
  isLit?: boolean;
  children?: ReactNode;
};

/** The year as a grid of days. It begins so close that today covers the screen, and zooms out. */
export function Field({ world, u, zoom, tilt, isLit, children }: Props) {
  const { W, H, tx, ty, rows, row } = world;
  const light = useSpan(u, FIRST_LIGHT, FIRST_LIGHT + 0.03 * rows + 0.5);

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

  const Row = isLit ? LitRow : FieldRow;
  return (
    <Animated.View
      style={[styles.field, { width: W, height: H, transformOrigin: [tx, ty, 0] }, style]}
    >
      {useRowsAround(row, rows).map((index) => (
        <Row key={index} world={world} index={index} light={light} />
      ))}
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  field: { position: 'absolute', left: 0, top: 0 },
});
