import type { GestureResponderEvent } from 'react-native';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { Press, type PressProps } from '@/ui/primitives/Press';
import { say } from '@/ui/spoken/say';
import { tickRole } from './tickRole';

/** Android's own word for a checked box. A ticked one is a button here, which has no state. */
export const TICKED = 'отмечено';
export const UNTICKED = 'не отмечено';

type Props = Omit<PressProps, 'onPress' | 'accessibilityLabel'> & {
  /** What a press does: «Отметить выполненной», and then «Вернуть в открытые». */
  label: string;
  checked: boolean;
  onToggle: () => void;
  /** The list moves the focus and announces the tick there: see `useNextRow`. */
  goesOn?: boolean;
};

/** The touch target around a `CheckBox`. */
export function Tick({ label, checked, disabled, onToggle, goesOn, ...rest }: Props) {
  const toggle = () => {
    if (checked) {
      haptics.tap();
    } else {
      haptics.success();
      if (!goesOn) say(TICKED);
    }
    onToggle();
  };
  const press = (event: GestureResponderEvent) => {
    // Otherwise the press would also open the row.
    event.stopPropagation();
    toggle();
  };

  return (
    <Press
      {...tickRole(checked)}
      accessibilityLabel={label}
      disabled={disabled}
      onPress={press}
      {...(!disabled && pressBySpace(toggle))}
      {...rest}
    />
  );
}
