import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { ENTRY_CANVAS } from '@/design';
import { CLEAR, HEAVE, out } from '../stage';
import { CAPTION_HEIGHT } from './captionStyle';

/** Clock time in seconds. */
type Props = { t: SharedValue<number>; top: number };

/** Darkens the bright sky behind the white captions. Fades out with them, before the year. */
export function CaptionShade({ t, top }: Props) {
  const style = useAnimatedStyle(() => ({ opacity: 1 - out(t.get(), HEAVE, HEAVE + 0.3) }));
  return (
    <Animated.View style={[styles.shade, { height: top + 1.5 * CAPTION_HEIGHT }, style]}>
      <LinearGradient
        colors={[`${ENTRY_CANVAS}5C`, `${ENTRY_CANVAS}47`, CLEAR]}
        locations={[0, 0.65, 1]}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ shade: { position: 'absolute', left: 0, right: 0, top: 0 } });
