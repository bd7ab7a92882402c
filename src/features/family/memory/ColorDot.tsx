/*
 * Draws a plain round dot, filled with the shade that `memberSurface` derives from the member's
 * colour.
 */
import { View } from 'react-native';
import { memberSurface, radius } from '@/design';

/** A member's colour beside their name. */
export function ColorDot({ color, size }: { color: string; size: number }) {
  const { fill } = memberSurface(color);
  return (
    <View style={{ width: size, height: size, borderRadius: radius.full, backgroundColor: fill }} />
  );
}
