import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { band, out } from '../stage';
import { useSpan } from '../useSpan';
import { captionStyle } from './captionStyle';

type Props = {
  /** Clock time or story time: whichever `from` and `to` are in. */
  time: SharedValue<number>;
  from: number;
  to: number;
  text: string;
  top: number;
  /** Fades the caption out with the first taken word. */
  gone?: SharedValue<number>;
};

export function Caption({ time, from, to, text, top, gone }: Props) {
  const shown = useSpan(time, from, to);
  const style = useAnimatedStyle(() => {
    const now = shown.get();
    const left = 1 - Math.min(1, 3 * (gone?.get() ?? 0));
    return {
      opacity: band(now, [from, from + 0.45], [to - 0.3, to]) * left,
      transform: [{ translateY: 16 * (1 - out(now, from, from + 0.5)) }],
    };
  });
  return (
    <Animated.Text allowFontScaling={false} style={[captionStyle, { top }, style]}>
      {text}
    </Animated.Text>
  );
}
