/*
 * Draws a pill-shaped button whose look is driven by two separate sources. The `disabled` flag
 * goes to `useEnabledLook`, which fades the fill, label and arrow circle between two colour sets
 * and pulses the pill. Touches go to `usePressMotion`, whose handlers are spread onto `Press`
 * while its styles land on the text row and the arrow inside. `loading` touches neither: it swaps
 * that row for a spinner and blocks presses. Every animation has a variant without movement for
 * people who reduce motion.
 */
import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import {
  calmTiming,
  fontFamily,
  motion,
  type Palette,
  radius,
  useMotionReduced,
  useThemeColor,
} from '@/design';
import { ArrowRightIcon } from '@/design/icons';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import { usePressScale } from '@/ui/primitives/PressScale';
import { useOnChange } from '@/ui/useOnChange';
import { useRim } from './useRim';

type Tone = 'ink' | 'accent' | 'surface' | 'soft';

/**
 * `fill` colours the pill and `content` what lies on it. The arrow turns the pair round: its
 * circle takes `content` and its icon `fill`. `satisfies` rejects names that the palette lacks.
 */
const TONES = {
  ink: { fill: 'ink', content: 'labelContrast' },
  accent: { fill: 'accent', content: 'accentContrast' },
  surface: { fill: 'surface', content: 'label' },
  soft: { fill: 'track', content: 'label' },
} as const satisfies Record<Tone, Record<'fill' | 'content', keyof Palette>>;

type Props = {
  title: string;
  onPress: () => void;
  tone?: Tone;
  disabled?: boolean;
  /** Shows a spinner and disables the button, but keeps its colours. */
  loading?: boolean;
  arrow?: boolean;
  style?: StyleProp<ViewStyle>;
  accessibilityHint?: string;
};

/** The main action of a screen. Lights up once it is enabled. */
export function CtaButton({
  title,
  onPress,
  tone = 'ink',
  disabled = false,
  loading = false,
  arrow = false,
  style,
  accessibilityHint,
}: Props) {
  const palette = useThemeColor();
  const fill = palette[TONES[tone].fill];
  const content = palette[TONES[tone].content];
  // Only `disabled` is passed, not `loading`, so a busy button keeps its enabled colours. In each
  // pair the disabled colour comes first, matching 0 and 1 in `on`.
  const { fillStyle, labelStyle, circleStyle } = useEnabledLook(disabled, {
    fill: [palette.chevronFaint, fill],
    label: [palette.muted, content],
  });
  const { pressStyle, slideStyle, pressHandlers } = usePressMotion();
  const rim = useRim();

  // The haptic tap comes first, so it is felt before the work of `onPress` begins.
  const press = () => {
    haptics.tap();
    onPress();
  };

  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={title}
      accessibilityHint={accessibilityHint}
      aria-disabled={disabled || loading}
      aria-busy={loading}
      disabled={disabled || loading}
      onPress={press}
      {...pressHandlers}
      style={[styles.place, rim, style]}
    >
      <Animated.View style={[styles.fill, fillStyle]}>
        {loading ? (
          <ActivityIndicator color={disabled ? palette.muted : content} />
        ) : (
          <Animated.View style={[styles.content, arrow && styles.withArrow, pressStyle]}>
            <Animated.Text
              numberOfLines={2}
              maxFontSizeMultiplier={1.15}
              style={[styles.label, !arrow && styles.centred, labelStyle]}
            >
              {title}
            </Animated.Text>
            {arrow && (
              <Animated.View
                style={[styles.circle, { backgroundColor: content }, circleStyle, slideStyle]}
              >
                <ArrowRightIcon size={20} color={fill} />
              </Animated.View>
            )}
          </Animated.View>
        )}
      </Animated.View>
    </Press>
  );
}

type Blend = [off: string, on: string];

/** Fades between the disabled and the enabled look, and pulses when the button becomes enabled. */
function useEnabledLook(disabled: boolean, colors: { fill: Blend; label: Blend }) {
  const still = useMotionReduced();
  // Starts at the end that fits the first render, so a button that mounts enabled has its full
  // colours at once, without a fade.
  const on = useSharedValue(disabled ? 0 : 1);
  const breath = useSharedValue(1);

  useOnChange(disabled, () => {
    const target = disabled ? 0 : 1;
    on.set(still ? target : withTiming(target, { duration: 220 }));
    // Becoming disabled only fades. The pulse is for becoming enabled: up to 1.035 in 140 ms, then
    // back to 1, so the scale ends where it began.
    if (disabled || still) return;
    const easing = Easing.out(Easing.quad);
    breath.set(
      withSequence(withTiming(1.035, { duration: 140, easing }), withTiming(1, calmTiming)),
    );
  });

  // All three styles follow `on`, so the colours and the circle change in step. The circle's
  // opacity is 0.35 when disabled, 0.675 halfway and 1 when enabled.
  return {
    fillStyle: useAnimatedStyle(() => ({
      backgroundColor: interpolateColor(on.get(), [0, 1], colors.fill),
      transform: [{ scale: breath.get() }],
    })),
    labelStyle: useAnimatedStyle(() => ({
      color: interpolateColor(on.get(), [0, 1], colors.label),
    })),
    circleStyle: useAnimatedStyle(() => ({ opacity: 0.35 + 0.65 * on.get() })),
  };
}

/** While the button is pressed, its text shrinks and the arrow moves forward. */
function usePressMotion() {
  const still = useMotionReduced();
  const scale = usePressScale(0.97);
  const slide = useSharedValue(0);
  const slideStyle = useAnimatedStyle(() => ({ transform: [{ translateX: slide.get() }] }));

  return {
    pressStyle: scale.pressStyle,
    slideStyle,
    pressHandlers: {
      // `Press` takes a single set of handlers, so these forward to the scale's own handlers
      // before moving the arrow. Leaving that call out would stop the text from shrinking.
      onPressIn: () => {
        scale.pressHandlers.onPressIn();
        if (!still) slide.set(withTiming(4, { duration: 120 }));
      },
      onPressOut: () => {
        scale.pressHandlers.onPressOut();
        // Springs back from wherever the arrow has got to, even if a short tap ended before the
        // full 4 points. With reduced motion it is simply put at 0.
        slide.set(still ? 0 : withSpring(0, motion.press));
      },
    },
  };
}

const styles = StyleSheet.create({
  place: { borderRadius: radius.full },
  fill: {
    height: 64,
    justifyContent: 'center',
    borderRadius: radius.full,
    borderCurve: 'continuous',
    overflow: 'hidden',
  },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: 24,
  },
  withArrow: { justifyContent: 'space-between', paddingLeft: 26, paddingRight: 10 },
  label: { flexShrink: 1, fontSize: 17, lineHeight: 22, fontFamily: fontFamily.textHeavy },
  centred: { textAlign: 'center' },
  circle: {
    width: 44,
    height: 44,
    borderRadius: radius.full,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
