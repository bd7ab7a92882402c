/*
 * Draws one day of the grid as a rounded square. Its geometry sits apart in cellAt, so that an
 * animated view can take the same place and shape.
 */
import { View, type ViewStyle } from 'react-native';
import type { World } from './world';

/** Position and shape of a day's cell, by its centre. */
export const cellAt = ({ cell }: World, x: number, y: number): ViewStyle => ({
  position: 'absolute',
  left: x - cell / 2,
  top: y - cell / 2,
  width: cell,
  height: cell,
  borderRadius: 0.32 * cell,
});

type Props = { world: World; x: number; y: number; color: string; opacity?: number };

export function Cell({ world, x, y, color, opacity }: Props) {
  return <View style={[cellAt(world, x, y), { backgroundColor: color, opacity }]} />;
}
