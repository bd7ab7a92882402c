import { View } from 'react-native';
import { pngInRiveFrame } from './frame';
import { Mascot } from './Mascot';

/** The still picture exactly where the animation of this size draws the figure. */
export function StillInFrame({ size, float }: { size: number; float?: boolean }) {
  return (
    <View style={{ width: size, height: size, transform: pngInRiveFrame(size) }}>
      <Mascot variant="full" size={size} float={float} />
    </View>
  );
}
