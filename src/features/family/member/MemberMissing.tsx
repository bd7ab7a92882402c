import { StyleSheet } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SkeletonList } from '@/ui/states/SkeletonList';

/** Says that a member has left, but not before the family is loaded. */
export function MemberMissing({ isKnown }: { isKnown: boolean }) {
  const { secondaryLabel } = useThemeColor();
  if (!isKnown) return <SkeletonList rows={3} />;
  return (
    <ThemedText style={[styles.text, { color: secondaryLabel }]}>
      Этого участника уже нет в семье.
    </ThemedText>
  );
}

const styles = StyleSheet.create({ text: { paddingVertical: spacing.xxl, textAlign: 'center' } });
