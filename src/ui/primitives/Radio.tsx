import { pressBySpace } from '@/ui/pressBySpace';
import { Press, type PressProps } from '@/ui/primitives/Press';
import { haptics } from './haptics';

type Props = Omit<PressProps, 'onPress'> & { checked: boolean; onPress: () => void };

/** A radio button with haptic feedback. */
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

/** The props of a radio button whose haptic feedback is a different one. */
export const asRadio = (checked: boolean, choose: (() => void) | false | undefined) => ({
  accessibilityRole: 'radio' as const,
  'aria-checked': checked,
  ...(choose && pressBySpace(choose)),
});
