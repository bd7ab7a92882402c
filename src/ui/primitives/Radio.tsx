import type { PressableProps } from 'react-native';
import { pressBySpace } from '@/ui/pressBySpace';
import { Press } from '@/ui/primitives/Press';
import { haptics } from './haptics';

type Props = Omit<PressableProps, 'onPress'> & { checked: boolean; onPress: () => void };

/** One of several, of which one holds. It ticks under the finger. */
export function Radio({ checked, disabled, onPress, ...rest }: Props) {
  const choose = () => {
    haptics.selection();
    onPress();
  };
  return (
    <Press
      accessibilityRole="radio"
      aria-checked={checked}
      disabled={disabled}
      onPress={choose}
      {...(!disabled && pressBySpace(choose))}
      {...rest}
    />
  );
}
