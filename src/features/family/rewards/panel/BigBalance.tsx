/*
 * Draws a balance in large type and animates it to each new value. The digits come from the
 * animated `shown`, while the word beside them and the spoken text use the real `balance`.
 */
import { StyleSheet, Text } from 'react-native';
import Animated from 'react-native-reanimated';
import { starsLabel, starsNumber, starsWord } from '@/contracts/starWording';
import { fontFamily, spacing, text, useThemeColor } from '@/design';
import { useLiveStars } from '@/ui/rewards/motion/useLiveStars';
import { RewardStar } from '@/ui/rewards/RewardStar';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';

export function BigBalance({ balance }: { balance: number }) {
  const palette = useThemeColor();
  // Based on the real balance, so a change from 3 to 6 makes one new label, not one for every
  // number shown in between.
  const news = useSpokenChange(starsLabel(balance));
  const { shown, style } = useLiveStars(balance);

  // `accessible` joins the star, the number and the word into one element with one label.
  return (
    <Animated.View
      {...news}
      accessible
      testID="balance"
      accessibilityLabel={starsLabel(balance)}
      style={[styles.balance, style]}
    >
      <RewardStar size={40} />
      <Text maxFontSizeMultiplier={1.2} style={[styles.number, { color: palette.label }]}>
        {starsNumber(shown)}
      </Text>
      <Text style={[text.heading, styles.unit, { color: palette.secondaryLabel }]}>
        {starsWord(balance)}
      </Text>
    </Animated.View>
  );
}

/**
 * Tabular digits are equally wide, so the row doesn't jitter while the number runs.
 */
const styles = StyleSheet.create({
  balance: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center', gap: spacing.sm },
  number: {
    fontSize: 48,
    lineHeight: 56,
    fontFamily: fontFamily.displayBold,
    fontVariant: ['tabular-nums'],
  },
  // Moves the word down to the baseline of the number.
  unit: { marginTop: 20 },
});
