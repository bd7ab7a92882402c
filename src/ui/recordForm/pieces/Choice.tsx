import { haptics } from '@/ui/primitives/haptics';
import { Press, type PressProps } from '@/ui/primitives/Press';
import { Radio } from '@/ui/primitives/Radio';

type Props = Omit<PressProps, 'onPress'> & {
  selected: boolean;
  /** More than one can be chosen. */
  several?: boolean;
  onPress?: () => void;
};

/** The base of chips, tiles and options: says whether it is chosen, and gives haptic feedback. */
export function Choice({ selected, several, onPress = () => {}, ...rest }: Props) {
  if (!several) return <Radio checked={selected} onPress={onPress} {...rest} />;
  return (
    <Press
      accessibilityRole="button"
      aria-selected={selected}
      {...rest}
      onPress={() => {
        haptics.selection();
        onPress();
      }}
    />
  );
}
