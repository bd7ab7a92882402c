/*
 * Draws a small button that is only text. Its line is just 16 high, so the area that reacts to a
 * touch extends 8 beyond it on every side.
 */
import { StyleSheet } from 'react-native';
import { fontFamily } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = {
  label: string;
  /**
   * For a label that is too short to be understood when heard alone. Without it, the visible label
   * is read.
   */
  accessibilityLabel?: string;
  onPress: () => void;
};

/** A text button next to the caption with a message's status. */
export function CaptionButton({ label, accessibilityLabel = label, onPress }: Props) {
  return (
    <PressScale
      to={0.94}
      hitSlop={8}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    >
      <ThemedText style={styles.label}>{label}</ThemedText>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textBold },
});
