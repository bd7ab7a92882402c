import { StyleSheet, View } from 'react-native';
import type { RewardsOverview } from '@/contracts/rewards';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { GoalBar } from '@/ui/rewards/GoalBar';
import { savingOf } from '../savings';
import { noGoalLine } from './panelWording';

type Props = { overview: RewardsOverview; childId: string; isAdult: boolean };

export function GoalLine({ overview, childId, isAdult }: Props) {
  const { muted, secondaryLabel } = useThemeColor();
  const saving = savingOf(overview, childId);
  if (!saving) {
    return (
      <View style={styles.goal}>
        <ThemedText variant="subhead" style={[styles.hint, { color: muted }]}>
          {noGoalLine({ hasPrizes: overview.prizes.length > 0, isAdult })}
        </ThemedText>
      </View>
    );
  }

  const { goal, have, price, share } = saving;
  return (
    <View style={styles.goal}>
      <View
        accessible
        accessibilityLabel={`Копилка: «${goal.title}», ${have} из ${price}`}
        style={styles.line}
      >
        <ThemedText numberOfLines={1} style={styles.title}>
          {`Копилка: «${goal.title}»`}
        </ThemedText>
        <ThemedText style={[styles.count, { color: secondaryLabel }]}>
          {`${have} / ${price}`}
        </ThemedText>
      </View>
      <GoalBar share={share} />
    </View>
  );
}

const styles = StyleSheet.create({
  // As high with a goal as without: the prize that was tapped below stays under the finger.
  goal: { minHeight: 40, justifyContent: 'center', gap: spacing.sm },
  hint: { textAlign: 'center' },
  line: { flexDirection: 'row', gap: 12 },
  title: { flex: 1, fontFamily: fontFamily.textSemi },
  count: { fontFamily: fontFamily.textBold },
});
