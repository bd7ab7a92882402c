/*
 * Stacks a small label over a bold title for the cards of the child's screen, so that they share
 * one type style.
 */
import { StyleSheet, View } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';

/**
 * `glad` colours only the label, not the title. Without `titleLines` no line limit is set here.
 */
type Props = { label: string; title: string; titleLines?: number; glad?: boolean };

export function GoalHeading({ label, title, titleLines, glad = false }: Props) {
  const { accentText } = useThemeColor();
  return (
    <View style={styles.heading}>
      <ThemedText variant="eyebrow" style={glad && { color: accentText }}>
        {label}
      </ThemedText>
      <ThemedText variant="heading" numberOfLines={titleLines} style={styles.title}>
        {title}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { gap: 2 },
  title: { fontFamily: fontFamily.textBold },
});
