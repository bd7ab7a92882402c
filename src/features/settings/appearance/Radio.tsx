import { Pressable, type PressableProps } from 'react-native';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';

type Props = Omit<PressableProps, 'onPress'> & { checked: boolean; onPress: () => void };

/** One of several looks. It ticks under the finger, and the app changes with it. */
export function Radio({ checked, onPress, ...rest }: Props) {
  const choose = () => {
    haptics.selection();
    onPress();
  };
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={checked}
      onPress={choose}
      {...pressBySpace(choose)}
      {...rest}
    />
  );
}
