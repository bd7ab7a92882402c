import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { radius, spacing, useMotionReduced, useThemeColor } from '@/design';
import { CheckCircleIcon } from '@/design/icons';
import { Button } from '@/ui/primitives/Button';
import { StatusLine } from '@/ui/settings/form';
import { ReadFirst } from '@/ui/spoken/ReadFirst';

export function PasswordChanged({ onClose }: { onClose: () => void }) {
  const { surface, success } = useThemeColor();
  const still = useMotionReduced();
  return (
    <>
      <Animated.View
        entering={still ? undefined : ZoomIn.duration(260)}
        style={[styles.card, { backgroundColor: surface }]}
      >
        <CheckCircleIcon size={26} color={success} />
        <View style={styles.texts}>
          <ReadFirst variant="bodyMedium">Пароль изменён</ReadFirst>
          <StatusLine>
            На остальных устройствах выполнен выход. Мы написали тебе на почту — на случай, если это
            был не ты.
          </StatusLine>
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
