/*
 * Shows what a child is saving for, with a bar of the progress, or a hint when no goal is set.
 * `savingOf` decides between the two, and `words` is worked out once for both. That one string is
 * drawn, handed to `useSpokenChange`, and starts the label of the goal's line.
 */
import { StyleSheet, View } from 'react-native';
import type { RewardsOverview } from '@/contracts/rewards';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { GoalBar } from '@/ui/rewards/GoalBar';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { savingOf } from '../savings';
import { noGoalLine } from './panelWording';

type Props = { overview: RewardsOverview; childId: string; isAdult: boolean };

export function GoalLine({ overview, childId, isAdult }: Props) {
  const { muted, secondaryLabel } = useThemeColor();
  const saving = savingOf(overview, childId);
  // `isAdult` matters only when there are no prizes at all. With prizes but no goal, adult and
  // child get the same hint.
  const words = saving
    ? `Копилка: «${saving.goal.title}»`
    : noGoalLine({ hasPrizes: overview.prizes.length > 0, isAdult });
  // Called before the early return, because hooks must run in the same order on every render.
  const news = useSpokenChange(words);
  if (!saving) {
    return (
      <View {...news} style={styles.goal}>
        <ThemedText variant="subhead" style={[styles.hint, { color: muted }]}>
          {words}
        </ThemedText>
      </View>
    );
  }

  // Stars reserved for another prize are left out: 12 stars with 3 held elsewhere count as 9.
  const { have, price, share } = saving;
  return (
    <View {...news} style={styles.goal}>
      <View accessible accessibilityLabel={`${words}, ${have} из ${price}`} style={styles.line}>
        <ThemedText numberOfLines={1} style={styles.title}>
          {words}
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
  // As high with a goal as without, so that the prize just tapped below stays under the finger.
  goal: { minHeight: 40, justifyContent: 'center', gap: spacing.sm },
  hint: { textAlign: 'center' },
  line: { flexDirection: 'row', gap: 12 },
  title: { flex: 1, fontFamily: fontFamily.textSemi },
  count: { fontFamily: fontFamily.textBold },
});
