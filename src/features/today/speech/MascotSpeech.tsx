/*
 * Puts the bubble's content on a coloured, rounded surface and draws the tail beside it. The width
 * comes from the caller, while position and height are known only after layout, which then moves
 * the tail level with the face.
 */
import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { radius, shadowStyle, useThemeColor } from '@/design';
import { BubbleBody } from './BubbleBody';
import { TAIL_H, TAIL_W, tailTop } from './bubbleSize';

type Props = ComponentProps<typeof BubbleBody> & {
  /** Height of his face, measured from the top of the bubble's area. */
  faceY: number;
};

/** Тамиро's speech bubble. He stands to the right of it, `TAIL_W` away. */
export function MascotSpeech({ faceY, ...body }: Props) {
  // Fills both the bubble and the tail, so that they look like one shape.
  const { overSky } = useThemeColor();
  // Null until the first layout, and the tail waits 18 points below the top. With `y` 40, height
  // 120 and `faceY` 100, it moves to 100 - 40 - 13 = 47, within the limits of 18 and 76.
  const [place, setPlace] = useState<{ y: number; height: number } | null>(null);

  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setPlace(layout)}
      style={[styles.place, { width: body.width }]}
    >
      <View style={[styles.bubble, { backgroundColor: overSky }]}>
        <BubbleBody key={body.bubble.key} {...body} />
      </View>
      <Svg
        width={TAIL_W}
        height={TAIL_H}
        viewBox={`0 0 ${TAIL_W} ${TAIL_H}`}
        style={[styles.tail, { top: tailTop(faceY, place) }]}
      >
        <Path d="M0 0C3 5 9 8.5 17 10.2a.85.85 0 0 1 0 1.6C9 14 3 18.5 0 26z" fill={overSky} />
      </Svg>
    </View>
  );
}

/**
 * The tail is a sibling of `bubble`, not its child, because `overflow: 'hidden'` would cut it off.
 */
const styles = StyleSheet.create({
  place: { alignSelf: 'flex-end' },
  bubble: {
    borderRadius: radius.group,
    borderCurve: 'continuous',
    overflow: 'hidden',
    ...shadowStyle('speech bubble', 7),
  },
  tail: { position: 'absolute', left: '100%' },
});
