/*
 * Shows a card with the switch for reduced motion. The caller owns the value, and the card passes
 * changes straight on.
 */
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Appear } from '@/ui/screen/Appear';
import { InkSwitch } from '@/ui/tasks/InkSwitch';
import { typesetSmall } from '@/ui/typeset';

/**
 * The label and the hint are each used twice: drawn as text and given to the switch. The drawn
 * copies are hidden from screen readers, which would otherwise read the same words twice.
 */
const LABEL = 'Меньше движения';
const HINT = 'Без анимаций неба, маскота и списков';

type Props = { value: boolean; onChange: (reduceMotion: boolean) => void };

export function MotionToggle({ value, onChange }: Props) {
  const { surface } = useThemeColor();
  return (
    <Appear index={5} style={[styles.card, { backgroundColor: surface }]}>
      <View aria-hidden style={styles.texts}>
        <ThemedText variant="bodyMedium">{LABEL}</ThemedText>
        <ThemedText variant="subhead">{typesetSmall(HINT)}</ThemedText>
      </View>
      <InkSwitch
        value={value}
        onValueChange={onChange}
        accessibilityLabel={LABEL}
        accessibilityHint={HINT}
      />
    </Appear>
  );
}

/**
 * `minWidth: 0` lets the text column shrink below the width of its content in a browser, so the
 * text wraps and doesn't push the switch out of the card.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: spacing.md,
    borderRadius: radius.group,
    borderCurve: 'continuous',
  },
  texts: { flex: 1, minWidth: 0 },
});
