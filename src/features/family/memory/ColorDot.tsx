import { View } from 'react-native';
import { radius } from '@/design';

/** A member's colour beside their name. */
export function ColorDot({ color, size }: { color: string; size: number }) {
  return (
    <View
      style={{ width: size, height: size, borderRadius: radius.full, backgroundColor: color }}
    />
  );
}
