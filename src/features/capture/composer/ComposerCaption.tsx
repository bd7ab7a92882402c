/*
 * Shows one message, or nothing if the caption is null. What is seen and what is announced come
 * separately: caption is drawn, while spoken and isAlert go through useSpoken, whose result is
 * spread on the text.
 */
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';
import { AllowMicrophone } from '@/ui/media/voice/AllowMicrophone';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { typesetSmall } from '@/ui/typeset';

type Props = {
  caption: { text: string; danger: boolean } | null;
  isAlert: boolean;
  /** The part of the caption that screen readers announce. */
  spoken: string | null;
};

/** A message above the field, on its own glass: the page's text shows through the scrim. */
export function ComposerCaption({ caption, isAlert, spoken }: Props) {
  const palette = useThemeColor();
  const glide = useKitLayout();
  // Must stay above the early return: React needs the same hooks in the same order, with or
  // without a caption.
  const heard = useSpoken(spoken, isAlert);
  if (!caption) return null;

  // AllowMicrophone gets the caption's text as it came, not the typeset one.
  return (
    <Animated.View layout={glide} style={styles.caption}>
      <GlassSurface fill={palette.glassFill} stroke={palette.glassStroke} radius={radius.lg} />
      <ThemedText
        {...heard}
        style={[styles.text, { color: caption.danger ? palette.danger : palette.menuLabel }]}
      >
        {typesetSmall(caption.text)}
      </ThemedText>
      <AllowMicrophone words={caption.text} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  caption: { alignSelf: 'flex-start', maxWidth: '100%', paddingHorizontal: 14, paddingVertical: 7 },
  text: { fontSize: 13, lineHeight: 17 },
});
