import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { SubHeading } from '@/ui/screen/SubHeading';

type Props = { title?: string; style?: StyleProp<ViewStyle>; children: ReactNode };

export function RewardCard({ title, style, children }: Props) {
  const { surface } = useThemeColor();
  return (
    <View style={[styles.card, { backgroundColor: surface }, style]}>
      {title ? <SubHeading>{title}</SubHeading> : null}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: spacing.md, gap: 12, borderRadius: radius.group, borderCurve: 'continuous' },
});
