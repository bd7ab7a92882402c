/*
 * Shows how far a child's stars reach towards the goal and, once they suffice, offers a chip to
 * ask for it. The numbers come from `overview` through the reward rules, and the chip sends the
 * request through `useRequestPrize`. When the overview then reports the request, the chip goes and
 * the status changes. The chip lies over the card as a sibling of the pressable, so asking doesn't
 * also open the page.
 */
import { type GestureResponderEvent, StyleSheet, Text, View } from 'react-native';
import type { Prize, RewardsOverview } from '@/contracts/rewards';
import { goalProgress, hasAskedFor, heldStars, starsFor } from '@/data/records/rewardRules';
import { useRequestPrize } from '@/data/records/rewards';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { typesetSmall } from '@/ui/typeset';
import { GoalBar } from '../GoalBar';
import { RewardCard } from '../RewardCard';
import { useWish, WishChip } from '../WishChip';
import { GoalHeading } from './GoalHeading';
import { goalStatus } from './kidWording';

type Props = {
  overview: RewardsOverview;
  childId: string;
  goal: Prize;
  onPress: (event: GestureResponderEvent) => void;
};

export function GoalProgressCard({ overview, childId, goal, onPress }: Props) {
  const { secondaryLabel, accentText } = useThemeColor();
  const { mutate: wish, isPending: isWishing } = useRequestPrize();
  const { have, price, share, reached } = goalProgress(
    starsFor(overview, childId, goal),
    goal.price,
  );
  const hasAsked = hasAskedFor(overview, childId, goal);
  // A goal already asked for hides the chip even though its stars still suffice, so it can't be
  // requested twice from here.
  const canAsk = reached && !hasAsked;
  // `place` is the ref of the whole card: it outlives the chip, so the screen reader's focus has
  // somewhere to go. `ask` has to be the chip's handler, as calling `wish` directly would skip
  // that move.
  const { place, ask } = useWish(hasAsked, () => wish(goal.id));
  // The first argument is what is still missing: 30 stars towards a price of 50 give 20.
  const status = goalStatus(price - have, hasAsked, heldStars(overview, childId));

  return (
    <View>
      <PressScale
        ref={place}
        to={0.99}
        accessibilityRole="button"
        accessibilityLabel={`Копилка: «${goal.title}», ${have} из ${price}`}
        accessibilityHint={status}
        onPress={onPress}
      >
        <RewardCard>
          <View style={canAsk && styles.besideChip}>
            <GoalHeading label="КОПИЛКА" title={goal.title} titleLines={2} />
          </View>
          <GoalBar share={share} />
          <View style={styles.foot}>
            <Text style={[styles.status, { color: secondaryLabel }]}>{typesetSmall(status)}</Text>
            <Text style={[styles.count, { color: accentText }]}>{`${have} / ${price}`}</Text>
          </View>
        </RewardCard>
      </PressScale>
      {canAsk && (
        <View style={styles.chip}>
          <WishChip prize={goal} disabled={isWishing} onPress={ask} />
        </View>
      )}
    </View>
  );
}

/**
 * `besideChip` keeps a long title from running under the chip, and applies only while the chip is
 * there. The chip's offsets equal the card's padding, so it sits level with the heading.
 */
const styles = StyleSheet.create({
  besideChip: { paddingRight: 84 },
  chip: { position: 'absolute', top: spacing.md, right: spacing.md },
  foot: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  status: { flex: 1, fontFamily: fontFamily.textSemi, fontSize: 14, lineHeight: 20 },
  count: {
    fontFamily: fontFamily.textHeavy,
    fontSize: 15,
    lineHeight: 20,
    fontVariant: ['tabular-nums'],
  },
});
