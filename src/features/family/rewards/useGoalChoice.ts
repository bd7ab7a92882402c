import type { SetGoalRequest } from '@/contracts/rewards';
import { useSetRewardGoal } from '@/data/records/rewards';
import { tellUnsaved } from '@/data/stores/tellUnsaved';

/** Sets a goal or lets go of it. A tap that fails says so: the tiles would only stay as they are. */
export function useGoalChoice() {
  const { mutateAsync } = useSetRewardGoal();
  return (goal: SetGoalRequest) =>
    mutateAsync(goal).catch((error) => tellUnsaved(error, 'Цель не изменилась'));
}
