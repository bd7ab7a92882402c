/*
 * Shows how many stars a child has on hold, as a full phrase for a screen reader and a shorter one
 * on screen.
 */
import type { RewardsOverview } from '@/contracts/rewards';
import { starsLabel } from '@/contracts/starWording';
import { heldStars } from '@/data/records/rewardRules';
import { useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = { overview: RewardsOverview; childId: string };

/** The stars reserved for a requested prize, which would otherwise seem enough for another. */
export function HeldStars({ overview, childId }: Props) {
  const { secondaryLabel } = useThemeColor();
  const held = heldStars(overview, childId);
  // Renders nothing for zero, so OwnStars and ChildRewardsPanel can place it under the balance
  // without a check of their own.
  if (held === 0) return null;
  return (
    <ThemedText
      variant="subhead"
      accessibilityLabel={`Отложено: ${starsLabel(held)}`}
      style={{ color: secondaryLabel }}
    >
      {`${held} отложено`}
    </ThemedText>
  );
}
