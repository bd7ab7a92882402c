/*
 * Shows a tinted line of text that fades in and out, and has it spoken when it is news.
 */
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { fontFamily, radius, spacing, useMotionReduced, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';

type Props = {
  text: string;
  /** Announced to screen readers, because no check box has said it. */
  isNews?: boolean;
};

export function DoneBanner({ text, isNews = false }: Props) {
  // The tint is this colour with the alpha 1F appended: 31 of 255, about 12%. That works only
  // while `success` is a six-digit hex colour.
  const { success, successStrong } = useThemeColor();
  // With reduced motion both animations are undefined, so the banner appears and goes at once.
  const still = useMotionReduced();
  const Words = isNews ? SpokenText : ThemedText;
  return (
    <Animated.View
      entering={still ? undefined : FadeIn.duration(180)}
      exiting={still ? undefined : FadeOut.duration(120)}
      style={[styles.banner, { backgroundColor: `${success}1F` }]}
    >
      <Words variant="subhead" style={{ color: successStrong, fontFamily: fontFamily.textBold }}>
        {text}
      </Words>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  banner: {
    paddingHorizontal: spacing.md,
    paddingVertical: 12,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
});
