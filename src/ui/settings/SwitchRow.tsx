/*
 * A settings row that is pressed as a whole to flip a boolean. The switch on the right is only
 * drawn: `Press` around it carries the role, the state and the name. A press and the space key
 * both end in `toggle`, and the new look comes with the parent's next `value`.
 */
import { useThemeColor } from '@/design';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import { InkSwitchView } from '@/ui/tasks/InkSwitch';
import { usePressed } from '@/ui/usePressed';
import { hintOf, RowBody, type RowBodyProps } from './RowBody';

type Props = Pick<RowBodyProps, 'icon' | 'tone' | 'label' | 'sublabel'> & {
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  /**
   * Replaces `label` as the spoken name. If it contains the sublabel, `hintOf` leaves out the
   * hint.
   */
  accessibilityLabel?: string;
  /** For a `sublabel` that says whether the switch is on, which screen readers announce anyway. */
  accessibilityHint?: string;
};

/** The whole row is the switch. */
export function SwitchRow({
  value,
  onValueChange,
  disabled = false,
  accessibilityLabel,
  accessibilityHint,
  ...body
}: Props) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();

  const name = accessibilityLabel ?? body.label;

  // Sends the opposite of the `value` from the last render: true gives false. If the parent
  // ignores it, the row stays as it was.
  const toggle = () => {
    haptics.selection();
    onValueChange(!value);
  };

  // The key handler gets `toggle` directly, so it is left out for a disabled row instead of
  // relying on `disabled`. Spreading false adds no props.
  return (
    <Press
      {...pressHandlers}
      accessibilityRole="switch"
      aria-checked={value}
      accessibilityLabel={name}
      accessibilityHint={accessibilityHint ?? hintOf(name, body.sublabel)}
      disabled={disabled}
      onPress={toggle}
      {...(!disabled && pressBySpace(toggle))}
      style={pressed && !disabled && { backgroundColor: palette.track }}
    >
      <RowBody {...body} right={<InkSwitchView value={value} disabled={disabled} />} />
    </Press>
  );
}
