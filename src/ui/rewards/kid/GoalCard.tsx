/*
 * Shows a child up to two cards: a recently granted prize, and below it either progress towards
 * the goal or an invitation to choose one. Both states are derived from `overview` on each render,
 * with `now` deciding whether a win is still recent. The lower card needs at least one prize to
 * exist, while the win card doesn't. Both wrappers share one layout transition, so the lower card
 * glides when the upper one comes or goes.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { RewardsOverview } from '@/contracts/rewards';
import { goalPrize, recentPrizeWon } from '@/data/records/rewardRules';
import { useThemeColor } from '@/design';
import { ChevronRightIcon } from '@/design/icons';
import { FadeIn } from '@/ui/motion/FadeIn';
import { PressScale } from '@/ui/primitives/PressScale';
import { memberRoute } from '@/ui/screen/cardRoutes';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { RewardCard } from '../RewardCard';
import { RewardStar } from '../RewardStar';
import { GoalHeading } from './GoalHeading';
import { GoalProgressCard } from './GoalProgressCard';

type Props = { overview: RewardsOverview; childId: string; now: Date };

/** The prize that was granted a moment ago, and the next one to save for. */
export function GoalCard({ overview, childId, now }: Props) {
  const layout = useKitLayout();
  const win = recentPrizeWon(overview, childId, now.getTime());
  // The same words are shown on the card and passed to `useSpokenChange`, so what is heard can't
  // drift from what is seen. `wonWords` never returns an empty string, so a win always gets its
  // card.
  const joy = win && wonWords(win.title);
  const news = useSpokenChange(joy);
  const goal = goalPrize(overview, childId);
  // The progress card and the invitation both lead to the child's own page, where a goal can be
  // looked at or chosen.
  const openOwn = () => router.navigate(memberRoute(childId));

  return (
    <>
      {joy && (
        <Animated.View layout={layout} {...news}>
          <PrizeWonCard words={joy} />
        </Animated.View>
      )}
      {overview.prizes.length > 0 && (
        <Animated.View layout={layout}>
          {goal ? (
            <GoalProgressCard overview={overview} childId={childId} goal={goal} onPress={openOwn} />
          ) : (
            <NoGoalCard hasWon={joy !== null} onPress={openOwn} />
          )}
        </Animated.View>
      )}
    </>
  );
}

/**
 * A title «Лего» gives "«Лего» — твой!"; a null or empty one gives the general words, without
 * empty quotes.
 */
const wonWords = (title: string | null) => (title ? `«${title}» — твой!` : 'Приз твой!');

function PrizeWonCard({ words }: { words: string }) {
  return (
    <FadeIn duration={220}>
      <RewardCard style={styles.line}>
        <View style={styles.words}>
          <GoalHeading label="ПРИЗ ВЫДАН" title={words} glad />
        </View>
        <RewardStar size={36} />
      </RewardCard>
    </FadeIn>
  );
}

/**
 * `hasWon` changes only the wording: right after a win the child is asked for the next prize, not
 * for a first one.
 */
type NoGoalProps = { hasWon: boolean; onPress: () => void };

function NoGoalCard({ hasWon, onPress }: NoGoalProps) {
  const { chevron } = useThemeColor();
  const title = hasWon ? 'Выбери следующий приз' : 'Выбери приз, на который копишь';
  return (
    <PressScale to={0.99} accessibilityRole="button" onPress={onPress}>
      <RewardCard style={styles.line}>
        <View style={styles.words}>
          <GoalHeading label="КОПИЛКА" title={title} />
        </View>
        <ChevronRightIcon size={16} color={chevron} />
      </RewardCard>
    </PressScale>
  );
}

/**
 * `line` turns the card's column into a row. `words` takes the width that is left, which pushes
 * the star or chevron to the right edge.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  words: { flex: 1 },
});
