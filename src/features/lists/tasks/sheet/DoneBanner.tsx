import { StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { fontFamily, radius, spacing, useMotionReduced, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';

export function DoneBanner({ text }: { text: string }) {
  const { success, successStrong } = useThemeColor();
  const still = useMotionReduced();
  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      entering={still ? undefined : FadeIn.duration(180)}
      exiting={still ? undefined : FadeOut.duration(120)}
      style={[styles.banner, { backgroundColor: `${success}1F` }]}
    >
      <ThemedText
        variant="subhead"
        style={{ color: successStrong, fontFamily: fontFamily.textBold }}
      >
        {text}
      </ThemedText>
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
