import type { PressableProps } from 'react-native';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';

type Props = Omit<PressableProps, 'onPress'> & { selected: boolean; onPress?: () => void };

/** What chips, tiles and options share: it says whether it is chosen, and ticks under the finger. */
export function Choice({ selected, onPress, ...rest }: Props) {
  return (
    <Press
      accessibilityRole="button"
      aria-selected={selected}
      {...rest}
      onPress={() => {
        haptics.selection();
        onPress?.();
      }}
    />
  );
}
