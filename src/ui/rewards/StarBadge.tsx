/*
 * Shows a number of stars as a rounded pill with a star and digits. It is silent for screen
 * readers unless `spoken` is given, because the surrounding row usually names the amount; with it,
 * the whole pill is read as one image.
 */
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { starsNumber } from '@/contracts/starWording';
import { fontFamily, radius, useThemeColor } from '@/design';
import { RewardStar } from './RewardStar';

/**
 * `star` and `fontSize` go to the icon and the digits. All other keys are spread into the pill's
 * style, so a key added here must be a valid view style or be taken out below.
 */
const SIZES = {
  small: { height: 22, star: 13, fontSize: 12, paddingHorizontal: 7, gap: 3 },
  large: { height: 32, star: 18, fontSize: 17, paddingHorizontal: 11, gap: 5 },
};

type Props = {
  count: number;
  size?: keyof typeof SIZES;
  /** For screen readers, if the badge's row doesn't say it. */
  spoken?: string;
};

/** What a task earns, a prize costs or a child has saved. */
export function StarBadge({ count, size = 'small', spoken }: Props) {
  const { accentSoft, accentText } = useThemeColor();
  const { star, fontSize, ...pill } = SIZES[size];
  // An empty `spoken` counts as none and hides the badge.
  const reading: ViewProps = spoken
    ? { accessible: true, accessibilityRole: 'image', accessibilityLabel: spoken }
    : { 'aria-hidden': true };
  return (
    <View {...reading} style={[styles.pill, pill, { backgroundColor: accentSoft }]}>
      <RewardStar size={star} />
      <Text maxFontSizeMultiplier={1.3} style={[styles.count, { fontSize, color: accentText }]}>
        {starsNumber(count)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', alignItems: 'center', flexShrink: 0, borderRadius: radius.full },
  count: { fontFamily: fontFamily.textHeavy, fontVariant: ['tabular-nums'] },
});
