import { View } from 'react-native';
import type { World } from './world';

type Props = { world: World; x: number; y: number; color: string; opacity?: number };

/** A day, by its middle. */
export function Cell({ world: { cell }, x, y, color, opacity }: Props) {
  return (
    <View
      style={{
        position: 'absolute',
        left: x - cell / 2,
        top: y - cell / 2,
        width: cell,
        height: cell,
        borderRadius: 0.32 * cell,
        backgroundColor: color,
        opacity,
      }}
    />
  );
}
