import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { BOT_USERNAME } from '@/contracts/constants';
import { calmDrop, radius, spacing, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { SpokenText } from '@/ui/spoken/SpokenText';

export function CheckResult({ result }: { result: 'ok' | 'pending' | 'error' | null }) {
  const { success, labelContrast } = useThemeColor();
  switch (result) {
    case 'ok':
      return (
        <ResultCard zooms>
          <View style={[styles.badge, { backgroundColor: success }]}>
            <CheckIcon size={18} color={labelContrast} />
          </View>
          <SpokenText variant="heading">Готово — Telegram подключён</SpokenText>
        </ResultCard>
      );
    case 'pending':
      return (
        <ResultCard>
          <SpokenText isAlert variant="body" style={styles.text}>
            {`Пока не вижу привязки. Открой @${BOT_USERNAME}, нажми «Подключить» — и проверь ещё раз.`}
          </SpokenText>
        </ResultCard>
      );
    case 'error':
      return (
        <ResultCard>
          <SpokenText isAlert variant="body" style={styles.text}>
            Не получилось проверить — проверь интернет и нажми ещё раз
          </SpokenText>
        </ResultCard>
      );
    default:
      return null;
  }
}

type CardProps = { zooms?: boolean; children: ReactNode };

function ResultCard({ zooms = false, children }: CardProps) {
  const { chipOnGlass } = useThemeColor();
  const still = useMotionReduced();
  const entering = zooms ? ZoomIn.duration(260) : calmDrop().duration(250);
  return (
    <Animated.View
      entering={still ? undefined : entering}
      style={[styles.card, { backgroundColor: chipOnGlass }]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: spacing.md,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  badge: {
    width: 32,
    height: 32,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { flex: 1 },
});
