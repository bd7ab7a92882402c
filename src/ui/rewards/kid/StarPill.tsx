/*
 * Shows a child's stars in a pressable pill that is also the landing place for the stars
 * `KidCheck` launches. The pill registers its view as the flight's target, and each landing makes
 * it pop with a light tap.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { starsLabel, starsNumber } from '@/contracts/starWording';
import { fontFamily, radius, useThemeColor } from '@/design';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';
import { setStarFlightTarget } from '../motion/starFlight';
import { useLiveStars } from '../motion/useLiveStars';
import { useStarLanding } from '../motion/useStarLanding';
import { RewardStar } from '../RewardStar';

type Props = { count: number; onPress: () => void };

/** A child's stars. New ones fly here. */
export function StarPill({ count, onPress }: Props) {
  const { accentSoft, accentText } = useThemeColor();
  // The digits show `shown`, which can differ from `count` while stars are on their way. The
  // spoken label uses `count`, so a screen reader gets the real amount.
  const { shown, style: popping, pop } = useLiveStars(count);

  useStarLanding(() => {
    pop();
    haptics.tap();
  });

  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel={`Мои звёзды: ${starsLabel(count)}`}
      hitSlop={6}
      onPress={onPress}
      style={styles.button}
    >
      <Animated.View style={popping}>
        <View
          ref={setStarFlightTarget}
          collapsable={false}
          style={[styles.pill, { backgroundColor: accentSoft }]}
        >
          <RewardStar size={18} />
          <Text maxFontSizeMultiplier={1.3} style={[styles.count, { color: accentText }]}>
            {starsNumber(shown)}
          </Text>
        </View>
      </Animated.View>
    </PressScale>
  );
}

/**
 * The button is 44 high around a pill of 34, and `hitSlop` adds 6 on each side, so the touch area
 * is 56 high. The flight's target is the inner pill, so stars aim at what is visible.
 */
const styles = StyleSheet.create({
  button: { minHeight: 44, justifyContent: 'center' },
  pill: {
    height: 34,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: radius.full,
  },
  count: { fontFamily: fontFamily.textHeavy, fontSize: 17, fontVariant: ['tabular-nums'] },
});
