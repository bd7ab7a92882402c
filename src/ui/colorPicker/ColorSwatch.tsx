/*
 * Draws one colour of the picker as a radio button: a dot, with a ring and a tick when chosen, or
 * dimmed with the owner's initial when another member has it. The component settles the colours
 * and the accessibility texts, while `useChosenMotion` turns `isChosen` into the animated styles
 * of ring and dot. The choice itself stays with the parent, which hears of a press through
 * `onChoose`.
 */
import { useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import {
  calmTiming,
  fontFamily,
  memberColorNames,
  memberSurface,
  radius,
  useMotionReduced,
  useThemeColor,
} from '@/design';
import { CheckIcon } from '@/design/icons';
import { firstCharacter } from '@/ui/firstCharacter';
import { Radio } from '@/ui/primitives/Radio';

/** 35 % opacity, as the last two digits of a colour. */
const DIMMED = '59';

type Props = {
  color: string;
  /**
   * Counted from 0; the spoken label adds 1, so key 0 is read as colour 1.
   */
  colorKey: number;
  isChosen: boolean;
  /** The member who has already taken the colour. */
  owner?: string;
  /**
   * Blocks a free colour as well. A taken one can't be pressed in either case.
   */
  disabled: boolean;
  onChoose: (colorKey: number) => void;
};

export function ColorSwatch({ color, colorKey, isChosen, owner, disabled, onChoose }: Props) {
  const palette = useThemeColor();
  const { ringStyle, dotStyle } = useChosenMotion(isChosen);
  // Compared with undefined, so an owner whose name is empty still blocks the colour.
  const isTaken = owner !== undefined;
  // `fill` has to be a six-digit hex colour, because the opacity is appended to it as two more
  // digits.
  const surface = memberSurface(color);
  // The page shows through a dimmed colour, so its letter has the page's text colour.
  const fill = isTaken ? surface.fill + DIMMED : surface.fill;
  const ink = isTaken ? palette.label : surface.ink;

  return (
    <Radio
      checked={isChosen}
      accessibilityLabel={isTaken ? `Цвет занят: ${owner}` : `Цвет ${colorKey + 1}`}
      accessibilityValue={{ text: memberColorNames[colorKey] }}
      disabled={isTaken || disabled}
      hitSlop={4}
      onPress={() => onChoose(colorKey)}
      style={styles.slot}
    >
      <Animated.View style={[styles.ring, { borderColor: palette.ink }, ringStyle]} />
      <Animated.View style={[styles.dot, { backgroundColor: fill }, dotStyle]}>
        {isChosen && <CheckIcon size={20} color={ink} />}
        {isTaken && (
          <Text allowFontScaling={false} style={[styles.initial, { color: ink }]}>
            {firstCharacter(owner).toUpperCase()}
          </Text>
        )}
      </Animated.View>
    </Radio>
  );
}

/** The ring closes round the chosen colour, and its dot gives a little hop. */
function useChosenMotion(isChosen: boolean) {
  const still = useMotionReduced();
  const target = isChosen ? 1 : 0;
  // Starts at its target, so a swatch that mounts chosen shows its ring without a fade.
  const ring = useSharedValue(target);
  const pop = useSharedValue(1);

  useEffect(() => {
    ring.set(still ? target : withTiming(target, { duration: 180 }));
    // Only becoming chosen hops; a swatch that loses the choice just fades its ring. The effect
    // also runs on mount, so one that mounts chosen hops once.
    if (target === 1 && !still) {
      pop.set(withSequence(withTiming(1.12, { duration: 110 }), withTiming(1, calmTiming)));
    }
  }, [target, still, ring, pop]);

  // The ring grows from 0.8 × 52 = 41.6 points, just outside the 40-point dot, to its full 52.
  const ringStyle = useAnimatedStyle(() => ({
    opacity: ring.get(),
    transform: [{ scale: 0.8 + 0.2 * ring.get() }],
  }));
  const dotStyle = useAnimatedStyle(() => ({ transform: [{ scale: pop.get() }] }));
  return { ringStyle, dotStyle };
}

const styles = StyleSheet.create({
  slot: { flex: 1, height: 52, alignItems: 'center', justifyContent: 'center' },
  ring: {
    position: 'absolute',
    width: 52,
    height: 52,
    borderRadius: radius.full,
    borderWidth: 2.5,
  },
  dot: {
    width: 40,
    height: 40,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  initial: { fontSize: 15, lineHeight: 19, fontFamily: fontFamily.textHeavy },
});
