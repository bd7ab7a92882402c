import { useState } from 'react';
import type { ViewInstance } from 'react-native';
import type { Prize } from '@/contracts/rewards';
import { ActionChip } from '@/ui/sheet/kit/ActionChip';
import { useReadFirst } from '@/ui/spoken/useReadFirst';

type Props = { prize: Prize; disabled: boolean; onPress: () => void };

/** A child asks for a prize. */
export const WishChip = ({ prize, ...press }: Props) => (
  <ActionChip active label="Хочу" subject={prize.title} {...press} />
);

/** The chip disappears once the request is sent: the screen reader continues at the prize. */
export function useWish(hasAsked: boolean, wish: () => void) {
  const [isAsking, setAsking] = useState(false);
  const place = useReadFirst<ViewInstance>(isAsking && hasAsked ? 'asked' : null);

  const ask = () => {
    setAsking(true);
    wish();
  };
  return { place, ask };
}
