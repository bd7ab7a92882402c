import { type GestureResponderEvent, StyleSheet } from 'react-native';
import { fontFamily } from '@/design';
import { isStrayTap, noteTap } from '@/ui/doubleTap';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = {
  label: string;
  accessibilityLabel?: string;
  /** It takes its message away, and the same word of the one above slides under the finger. */
  makesWay?: boolean;
  onPress: () => void;
};

/** A word to tap, beside the caption that says what became of a message. */
export function CaptionButton({ label, accessibilityLabel = label, makesWay, onPress }: Props) {
  const press = (event: GestureResponderEvent) => {
    if (isStrayTap(event)) return;
    if (makesWay) noteTap(label, event);
    onPress();
  };

  return (
    <PressScale
      to={0.94}
      hitSlop={8}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={press}
    >
      <ThemedText style={styles.label}>{label}</ThemedText>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textBold },
});
