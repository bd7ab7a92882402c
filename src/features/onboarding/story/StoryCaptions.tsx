/*
 * Shows the caption of the story whose word was taken last, with all captions stacked at the same
 * `top`. A change of `shown` swaps two of them, and the clock hides whichever is left once the
 * heap flies off.
 */
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated';
import { STORIES } from '../captions';
import { captionStyle } from '../overlay/captionStyle';
import { HEAVE, out } from '../stage';

type Props = {
  /** Clock time in seconds. */
  t: SharedValue<number>;
  shown: SharedValue<number>;
  top: number;
};

/** Each caption fades in over the previous one. */
export function StoryCaptions(props: Props) {
  return STORIES.map((text, story) => (
    <StoryCaption key={text} {...props} text={text} story={story} />
  ));
}

type CaptionProps = Props & { text: string; story: number };

function StoryCaption({ t, shown, top, text, story }: CaptionProps) {
  // A `shown` of -1 matches no story, so nothing is visible before the first take. From `HEAVE`
  // on, the visible one fades within 0.3 s.
  const target = useDerivedValue(() =>
    shown.get() === story ? 1 - out(t.get(), HEAVE, HEAVE + 0.3) : 0,
  );
  const style = useAnimatedStyle(() => ({ opacity: withTiming(target.get(), { duration: 240 }) }));
  return (
    <Animated.Text allowFontScaling={false} style={[captionStyle, { top }, style]}>
      {text}
    </Animated.Text>
  );
}
