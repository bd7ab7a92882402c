/*
 * Turns a button into a sheet by animating one and the same view from pill to full width. Story
 * time `u` drives its shape, while `isOpen` swaps the button for the questions at once. The two
 * have to change together: the form fades in on the time that starts at `T.form`.
 */
import { StyleSheet, Text } from 'react-native';
import Animated, {
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { fontFamily, radius, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { InTurn } from '../InTurn';
import { INK, out, SHEET_H, type Stage, share, T, WHITE } from '../stage';
import { Questions, type QuestionsProps } from './Questions';

/** The pill's height, and the distance of its upper edge from the stage's bottom. */
const PILL_H = 64;
const PILL_TOP = 152;
/**
 * Тамиро's leap onto the sheet in `Hero` takes just as long and starts 0.05 s later. If only one
 * changes, he and the sheet part ways.
 */
const MORPH_S = 0.62;

export type PillProps = QuestionsProps & {
  /** Story time in seconds. */
  u: SharedValue<number>;
  stage: Stage;
  /**
   * Multiplied by the growth below, so it doesn't move the closed pill.
   */
  lift: SharedValue<number>;
  rise: number;
  isOpen: boolean;
  onOpen: () => void;
};

/** «Создать семью», which grows into the sheet with the two questions. */
export function MorphingPill({
  u,
  stage: { W, H },
  lift,
  rise,
  isOpen,
  onOpen,
  ...questions
}: PillProps) {
  const { surface } = useThemeColor();

  const style = useAnimatedStyle(() => {
    // Starts fast and settles slowly: halfway through the time, `k` is already about 0.91. The
    // share must not exceed 1, since a negative number to the power 3.4 is NaN.
    const k = 1 - (1 - share(u.get(), T.form, T.form + MORPH_S)) ** 3.4;
    const top = H - PILL_TOP - rise;
    const upper = radius.xl + 4 * k;
    const lower = radius.xl * (1 - k);
    // `left` and `width` shrink their margins together, so the pill stays centred: at `k` 0.5 it
    // has 10 on either side. The colour is the sheet's from `k` 0.6 on, before the form begins to
    // show.
    return {
      left: 20 * (1 - k),
      top: top + (H - SHEET_H - top) * k,
      width: W - 40 * (1 - k),
      height: PILL_H + (SHEET_H - PILL_H) * k,
      borderTopLeftRadius: upper,
      borderTopRightRadius: upper,
      borderBottomLeftRadius: lower,
      borderBottomRightRadius: lower,
      opacity: out(u.get(), 17.3, 17.7),
      backgroundColor: interpolateColor(k, [0, 0.6], [WHITE, surface]),
      transform: [{ translateY: -lift.get() * k }],
    };
  });
  // Starts when `k` is about 0.89, so the questions appear in a sheet that has almost its full
  // size.
  const formStyle = useAnimatedStyle(() => ({
    opacity: out(u.get(), T.form + 0.3, T.form + 0.7),
    transform: [{ translateY: 30 * (1 - out(u.get(), T.form + 0.2, T.form + 0.8)) }],
  }));

  return (
    <Animated.View style={[styles.pill, style]}>
      {isOpen ? (
        // Has its final width from the start, so that nothing in it moves while the pill grows.
        <Animated.View style={[styles.form, { width: W - 40 }, formStyle]}>
          <InTurn>
            <Questions {...questions} />
          </InTurn>
        </Animated.View>
      ) : (
        <Press
          accessibilityRole="button"
          accessibilityLabel="Создать семью"
          onPress={onOpen}
          style={styles.button}
        >
          <Text allowFontScaling={false} style={styles.label}>
            Создать семью
          </Text>
        </Press>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  pill: { position: 'absolute', overflow: 'hidden' },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: 17, lineHeight: 22, color: INK, fontFamily: fontFamily.textHeavy },
  form: { position: 'absolute', left: 20, top: 30 },
});
