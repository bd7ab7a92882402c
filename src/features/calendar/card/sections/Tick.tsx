/*
 * Wraps a check box in a pressable area that reports its state to screen readers and answers a
 * toggle with a vibration.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';

type Props = {
  label: string;
  checked: boolean;
  disabled: boolean;
  onToggle: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** What takes the touch around a `CheckBox`. */
export function Tick({ label, checked, disabled, onToggle, style, children }: Props) {
  const toggle = () => {
    // `checked` is still the state before the toggle, so ticking feels like a success and
    // unticking like a plain tap.
    if (checked) haptics.tap();
    else haptics.success();
    onToggle();
  };

  // `pressBySpace` gets `toggle` directly, so it is left out while disabled.
  return (
    <Press
      accessibilityRole="checkbox"
      aria-checked={checked}
      accessibilityLabel={label}
      disabled={disabled}
      onPress={toggle}
      {...(!disabled && pressBySpace(toggle))}
      style={style}
    >
      {children}
    </Press>
  );
}
