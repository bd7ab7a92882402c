/*
 * Confirms that the password was changed and offers a button that closes the sheet. The card is a
 * single stop for screen readers: its label and hint carry the same words as the texts drawn
 * inside it. It zooms in on arrival unless motion is reduced.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { radius, spacing, useMotionReduced, useThemeColor } from '@/design';
import { CheckCircleIcon } from '@/design/icons';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { StatusLine } from '@/ui/settings/form';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useSpoken } from '@/ui/spoken/useSpoken';

/**
 * Used both as the card's spoken hint and as its visible second line, so the two can't drift
 * apart.
 */
const WHAT_ELSE =
  'На остальных устройствах выполнен выход. Мы написали тебе на почту — на случай, если это был не ты.';

export function PasswordChanged({ onClose }: { onClose: () => void }) {
  const { surface, success } = useThemeColor();
  // With reduced motion `entering` is undefined, so the card appears at once, without the 260 ms
  // zoom.
  const still = useMotionReduced();
  return (
    <>
      <Animated.View
        // On a phone the screen reader moves here. In a browser the text is announced instead.
        ref={useReadFirst()}
        {...useSpoken(null, true)}
        accessible
        accessibilityLabel="Пароль изменён"
        accessibilityHint={WHAT_ELSE}
        entering={still ? undefined : ZoomIn.duration(260)}
        style={[styles.card, { backgroundColor: surface }]}
      >
        <CheckCircleIcon size={26} color={success} />
        <View style={styles.texts}>
          <ThemedText variant="bodyMedium">Пароль изменён</ThemedText>
          <StatusLine>{WHAT_ELSE}</StatusLine>
        </View>
      </Animated.View>
      <Button title="Готово" onPress={onClose} />
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: spacing.md,
    borderRadius: radius.group,
    borderCurve: 'continuous',
  },
  texts: { flex: 1, gap: 2 },
});
