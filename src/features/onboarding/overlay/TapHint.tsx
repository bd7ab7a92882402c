/*
 * Shows a pill that asks for a tap, within a span of clock time and only while next to nothing is
 * taken.
 */
import { StyleSheet, Text } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { fontFamily, radius } from '@/design';
import { band, ENTER, HEAVE, INK, WHITE } from '../stage';

type Props = {
  /** Clock time in seconds. */
  t: SharedValue<number>;
  taken: SharedValue<number>;
  /**
   * Lifts the pill further above its usual 34 from the bottom.
   */
  rise: number;
};

/** Visible until the first word is taken. */
export function TapHint({ t, taken, rise }: Props) {
  // The two factors multiply, so either can hide the hint. At `taken` 0.2 the second is 0.4, and
  // from a third on it is 0, where `Math.min` keeps it from going negative.
  const style = useAnimatedStyle(() => ({
    opacity:
      band(t.get(), [ENTER + 0.5, ENTER + 0.8], [HEAVE - 0.01, HEAVE + 0.1]) *
      (1 - Math.min(1, 3 * taken.get())),
  }));
  return (
    <Animated.View style={[styles.hint, { bottom: 34 + rise }, style]}>
      <Text allowFontScaling={false} style={styles.label}>
        Нажми на экран
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  hint: {
    position: 'absolute',
    alignSelf: 'center',
    height: 40,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: radius.full,
    backgroundColor: WHITE,
  },
  label: { fontSize: 15, lineHeight: 20, color: INK, fontFamily: fontFamily.textBold },
});
