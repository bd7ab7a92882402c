import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { RewardStar } from './RewardStar';

const SIZES = {
  small: { height: 22, star: 13, fontSize: 12, paddingHorizontal: 7, gap: 3 },
  large: { height: 32, star: 18, fontSize: 17, paddingHorizontal: 11, gap: 5 },
};

type Props = { count: number; size?: keyof typeof SIZES };

/** What a task earns, a prize costs or a child has saved. Its row says that to a screen reader. */
export function StarBadge({ count, size = 'small' }: Props) {
  const { accentSoft, accentText } = useThemeColor();
  const { star, fontSize, ...pill } = SIZES[size];
  return (
    <View aria-hidden style={[styles.pill, pill, { backgroundColor: accentSoft }]}>
      <RewardStar size={star} />
      <Text maxFontSizeMultiplier={1.3} style={[styles.count, { fontSize, color: accentText }]}>
        {count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', alignItems: 'center', flexShrink: 0, borderRadius: radius.full },
  count: { fontFamily: fontFamily.textHeavy, fontVariant: ['tabular-nums'] },
});
