/*
 * Puts a child's goal line beside their balance, with any held stars below the balance and a
 * progress bar under both. Balance, saving and goal line are all read from the same overview, so
 * they change together.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RewardsOverview } from '@/contracts/rewards';
import { starsLabel } from '@/contracts/starWording';
import { balanceOf } from '@/data/records/rewardRules';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { GoalBar } from '@/ui/rewards/GoalBar';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { SubHeading } from '@/ui/screen/SubHeading';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { HeldStars } from '../HeldStars';
import { LiveBalance } from '../LiveBalance';
import { ownGoalLine, savingOf } from '../savings';

export function OwnStars({ overview, childId }: { overview: RewardsOverview; childId: string }) {
  const { label } = useThemeColor();
  const stars = balanceOf(overview, childId);
  // Without a saving the bar is left out, and the goal text gets no separate accessibility label.
  // With 12 stars of 20 that label ends in «12 из 20».
  const saving = savingOf(overview, childId);
  const goal = ownGoalLine(overview, childId);
  // Gets the goal line alone, without the two numbers that are added for the accessibility label.
  const news = useSpokenChange(goal);

  // LiveBalance passes `spoken` on unchanged, so it holds the final amount even while the visible
  // count is still on its way there.
  return (
    <RewardCard>
      <View style={styles.head}>
        <View style={styles.words}>
          <SubHeading>Мои звёзды</SubHeading>
          <Text
            {...news}
            accessibilityLabel={saving ? `${goal}, ${saving.have} из ${saving.price}` : undefined}
            numberOfLines={2}
            style={[styles.goal, { color: label }]}
          >
            {goal}
          </Text>
        </View>
        <View style={styles.count}>
          <LiveBalance count={stars} size="large" spoken={starsLabel(stars)} />
          <HeldStars overview={overview} childId={childId} />
        </View>
      </View>
      {saving && <GoalBar share={saving.share} />}
    </RewardCard>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, minWidth: 0, gap: 2 },
  // No higher than the text, so that the prize just requested stays under the finger.
  count: { alignItems: 'flex-end', marginVertical: -spacing.xs },
  goal: { fontFamily: fontFamily.textBold, fontSize: 17, lineHeight: 22 },
});
