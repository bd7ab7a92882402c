import { pressBySpace } from '@/ui/pressBySpace';
import { Press, type PressProps } from '@/ui/primitives/Press';
import { haptics } from './haptics';

type Props = Omit<PressProps, 'onPress'> & { checked: boolean; onPress: () => void };

/** One of several, of which one holds. It ticks under the finger. */
export function Radio({ checked, disabled, onPress, ...rest }: Props) {
  const choose = () => {
    haptics.selection();
    onPress();
  };
  return (
    <Press
      {...asRadio(checked, !disabled && choose)}
      disabled={disabled}
      onPress={choose}
      {...rest}
    />
  );
}

/** The same for a control that feels otherwise under the finger. */
export const asRadio = (checked: boolean, choose: (() => void) | false | undefined) => ({
  accessibilityRole: 'radio' as const,
  'aria-checked': checked,
  ...(choose && pressBySpace(choose)),
});
