/*
 * Draws a round switch with a closed or an open lock for the visibility of a record. It keeps no
 * state: the icon, colours and spoken hint follow from value, and a press passes the opposite
 * value to onChange. Until the parent passes that value back, the lock looks as before.
 */
import { StyleSheet } from 'react-native';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { radius, useThemeColor } from '@/design';
import { LockIcon, LockOpenIcon } from '@/design/icons';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';

type Props = {
  /** True: visible to its author only. */
  value: boolean;
  /**
   * Gets the wanted value, not the current one: a press on an open lock passes true.
   */
  onChange: (value: boolean) => void;
  disabled?: boolean;
  /** The thing to hide, in the accusative: «покупку». */
  noun?: string;
};

/**
 * The noun follows «Эту» in the hint, so it has to be feminine as well: «Эту покупку увидишь
 * только ты». When disabled, the space key is left out along with the press.
 */
export function VisibilityLock({ value, onChange, disabled = false, noun = 'запись' }: Props) {
  const { ink, background, separator, labelContrast, secondaryLabel } = useThemeColor();
  const toggle = () => {
    haptics.selection();
    onChange(!value);
  };

  return (
    <PressScale
      to={0.92}
      hitSlop={6}
      accessibilityRole="switch"
      aria-checked={value}
      accessibilityLabel={RECORD_LABELS.onlyMine}
      accessibilityHint={value ? `Эту ${noun} увидишь только ты` : `Эту ${noun} увидит вся семья`}
      disabled={disabled}
      onPress={toggle}
      {...(!disabled && pressBySpace(toggle))}
      style={[
        styles.lock,
        { backgroundColor: value ? ink : background, borderColor: value ? ink : separator },
      ]}
    >
      {value ? (
        <LockIcon size={16} color={labelContrast} />
      ) : (
        <LockOpenIcon size={16} color={secondaryLabel} />
      )}
    </PressScale>
  );
}

const styles = StyleSheet.create({
  lock: {
    width: 32,
    height: 32,
    borderWidth: 1,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
