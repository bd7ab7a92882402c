/*
 * Confirms that a reset letter was requested: a check badge, a heading, instructions and one
 * button. The component keeps no state and receives no result of the request, so its wording stays
 * conditional and also covers an address that isn't confirmed yet. The button hands control back
 * through `onDone`, and the caller decides what closes.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { calmDrop, radius, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { CtaButton } from '@/ui/stage/CtaButton';

/** The same for every address, so that nobody can find out who has an account. */
export function LetterSent({ onDone }: { onDone: () => void }) {
  const { success, labelContrast, secondaryLabel } = useThemeColor();
  // With reduced motion both `entering` props below become undefined, so the block and its badge
  // are simply there from the first frame.
  const still = useMotionReduced();

  // The badge zooms inside a block that is itself arriving. Its delay of 80 ms lets the block
  // start first, and the zoom ends at 340 ms (80 + 260).
  return (
    <Animated.View entering={still ? undefined : calmDrop()} style={styles.block}>
      <Animated.View
        entering={still ? undefined : ZoomIn.delay(80).duration(260)}
        style={[styles.badge, { backgroundColor: success }]}
      >
        <CheckIcon size={24} color={labelContrast} />
      </Animated.View>
      <View style={styles.texts}>
        <ReadFirst variant="heading" accessibilityRole="header">
          Если такая почта есть — письмо уже там
        </ReadFirst>
        <ThemedText style={{ color: secondaryLabel }}>
          Открой ссылку из письма и задай новый пароль. Ссылка действует час. Если почту ещё не
          подтверждали, в письме будет подтверждение: после него запроси сброс снова. Не видно
          письма — загляни в «Спам».
        </ThemedText>
      </View>
      <CtaButton title="Понятно" tone="surface" onPress={onDone} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 14 },
  badge: {
    width: 52,
    height: 52,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { gap: 6 },
});
