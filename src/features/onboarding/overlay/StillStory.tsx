/*
 * Lists the helper line and the stories over a soft shade, each story beside a coloured cell.
 * Story time drives only the opacity of the whole block, which is gone by `T.form`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { demoMemberColors, fontFamily } from '@/design';
import { HELPER, inOneLine, STORIES } from '../captions';
import { CLEAR, out, SHADE, T, WHITE } from '../stage';

/**
 * Rows take colours by index, so the key order of `demoMemberColors` decides which story gets
 * which.
 */
const COLORS = Object.values(demoMemberColors);

type Props = {
  /** Story time in seconds. */
  u: SharedValue<number>;
  top: number;
};

/** The film's captions as a list, for reduced motion, which shows only the last picture. */
export function StillStory({ u, top }: Props) {
  const style = useAnimatedStyle(() => ({ opacity: 1 - out(u.get(), T.form - 0.3, T.form) }));
  return (
    <Animated.View style={[styles.story, { top }, style]}>
      <LinearGradient
        colors={[CLEAR, SHADE, SHADE, CLEAR]}
        locations={[0, 0.1, 0.8, 1]}
        style={styles.shade}
      />
      <Text allowFontScaling={false} style={styles.line}>
        {inOneLine(HELPER)}
      </Text>
      {STORIES.map((story, index) => (
        <View key={story} style={styles.row}>
          <View style={[styles.cell, { backgroundColor: COLORS[index] }]} />
          <Text allowFontScaling={false} style={styles.line}>
            {inOneLine(story)}
          </Text>
        </View>
      ))}
    </Animated.View>
  );
}

/**
 * The shade's -24 on both sides cancels the story's insets. With five single lines the text is 5 *
 * 24 + 4 * 6 = 144 high and the shade 214, at full strength from about 21 to 171, while the text
 * spans 20 to 164.
 */
const styles = StyleSheet.create({
  story: { position: 'absolute', left: 24, right: 24, gap: 6 },
  /** Text can't be read directly on the bright year. */
  shade: { position: 'absolute', left: -24, right: -24, top: -20, bottom: -50 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  cell: { width: 14, height: 14, borderRadius: 4.5 },
  line: { fontSize: 17, lineHeight: 24, color: WHITE, fontFamily: fontFamily.textBold },
});
