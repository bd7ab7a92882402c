/*
 * Gives the reward blocks a common themed surface with padding, rounded corners and an optional
 * heading above the children.
 */
import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, type TextInstance, View, type ViewStyle } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { SubHeading } from '@/ui/screen/SubHeading';

/**
 * Without a `title` no heading is rendered, so the `heading` ref is never attached.
 */
type Props = {
  title?: string;
  /** The title. */
  heading?: Ref<TextInstance>;
  /**
   * Applied last, so it can override the card's layout and even its surface colour.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

export function RewardCard({ title, heading, style, children }: Props) {
  const { surface } = useThemeColor();
  return (
    <View style={[styles.card, { backgroundColor: surface }, style]}>
      {title ? <SubHeading ref={heading}>{title}</SubHeading> : null}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: spacing.md, gap: 12, borderRadius: radius.group, borderCurve: 'continuous' },
});
