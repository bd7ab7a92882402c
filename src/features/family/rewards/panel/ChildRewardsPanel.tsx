/*
 * Assembles the rewards part of a child's card. It first settles whether the viewer may see it,
 * then splits the child's open tasks into those that await a check and the rest, and hands each
 * part to its own card. The viewer's role matters throughout: an adult also gets the bonus chips
 * and the checks, and sees tasks that are still hidden from the child.
 */
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { balanceOf } from '@/data/records/rewardRules';
import { useRewards } from '@/data/records/rewards';
import { childOpenTasks, isForLater } from '@/data/records/taskRules';
import { useTasks } from '@/data/records/tasks';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { spacing } from '@/design';
import { useMinute } from '@/time/useNow';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { Appear } from '@/ui/screen/Appear';
import { DecisionQueue } from '../board/DecisionQueue';
import { HeldStars } from '../HeldStars';
import { BigBalance } from './BigBalance';
import { BonusChips } from './BonusChips';
import { GoalLine } from './GoalLine';
import { PrizesCard } from './PrizesCard';
import { StarHistory } from './StarHistory';
import { TasksCard } from './TasksCard';

type Props = { row: FamilyMember; viewer: FamilyMember };

/** A child's stars on their card. The child sees them once the family has set rewards up. */
export function ChildRewardsPanel({ row: child, viewer }: Props) {
  const isAdult = viewer.role === 'ADULT';
  // True on a child's card for an adult or for that same child. A sibling sees no panel, and an
  // adult's own card has none.
  const isMeant = child.role === 'CHILD' && (isAdult || child.id === viewer.id);
  const { data: overview } = useRewards(isMeant);
  const { data: tasks, error } = useTasks();
  const now = useMinute();
  const timeZone = useZoneHere();
  if (!isMeant || !overview || !(isAdult || overview.started)) return null;

  const balance = balanceOf(overview, child.id);
  const open = childOpenTasks(tasks ?? [], child.id);
  // For a child this is empty, so a task they have reported isn't split off and goes through the
  // filter below like the others.
  const checks = isAdult ? open.filter(awaitsCheck) : [];
  // No task is shown twice: of five open tasks with two awaiting a check, an adult gets two in the
  // queue and three in the list. `includes` compares by reference, which works because `checks`
  // holds the same objects as `open`. Tasks for later are kept from the child alone.
  const listed = open.filter(
    (task) => !checks.includes(task) && (isAdult || !isForLater(task, now, timeZone)),
  );

  // `tasks && listed` stays undefined until the tasks have loaded, so TasksCard can tell that
  // state from an empty list.
  return (
    <Appear layout={false} style={styles.panel}>
      <RewardCard style={styles.stars}>
        <View style={styles.balance}>
          <BigBalance balance={balance} />
          <HeldStars overview={overview} childId={child.id} />
        </View>
        <GoalLine overview={overview} childId={child.id} isAdult={isAdult} />
        {isAdult && <BonusChips child={child} balance={balance} />}
      </RewardCard>
      <DecisionQueue checks={checks} requests={[]} />
      <TasksCard tasks={tasks && listed} error={error} child={child} isAdult={isAdult} />
      <PrizesCard overview={overview} childId={child.id} isAdult={isAdult} />
      <StarHistory entries={overview.history.filter(({ memberId }) => memberId === child.id)} />
    </Appear>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 12 },
  stars: { gap: spacing.md },
  balance: { alignItems: 'center' },
});
