/*
 * Shows whether a record is visible to its owner only or to the whole family, and switches between
 * the two if it gets `onToggle`. It holds no state: a press reports the opposite of `onlyMine`,
 * and the chip changes when the parent passes the new value back. `ChipFace` draws the icon and
 * text for both the fixed and the pressable form.
 */
import { StyleSheet, Text, View } from 'react-native';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { useThemeColor } from '@/design';
import { LockIcon, LockOpenIcon } from '@/design/icons';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';
import { chipShape } from './ActionChip';
import { kitText } from './kitText';

type Props = {
  onlyMine: boolean;
  /** Receives the new `onlyMine`. If absent, the chip can't be pressed. */
  onToggle?: (onlyMine: boolean) => void;
  /** The kind of record, in the accusative: «задачу», «покупку». */
  noun?: string;
  disabled?: boolean;
  tone?: 'background' | 'surface';
};

export function VisibilityChip({
  onlyMine,
  onToggle,
  noun = 'запись',
  disabled = false,
  tone = 'background',
}: Props) {
  const palette = useThemeColor();
  // Names the present state, not what a press would do.
  const text = onlyMine ? RECORD_LABELS.onlyMine : RECORD_LABELS.family;

  // Without a handler it is no switch, so the label has to carry the state itself. `accessible`
  // makes the icon and text a single element.
  if (!onToggle) {
    return (
      <View
        accessible
        accessibilityLabel={`Видимость: ${text}`}
        style={[chipShape.chip, { backgroundColor: palette[tone] }]}
      >
        <ChipFace onlyMine={onlyMine} text={text} color={palette.secondaryLabel} />
      </View>
    );
  }

  const toggle = () => {
    haptics.selection();
    onToggle(!onlyMine);
  };

  // The spoken label stays the same in both states, because the switch already says on or off. If
  // it changed with the state like the visible text, "off" would contradict it. The hint tells
  // what the present state means.
  return (
    <PressScale
      to={0.95}
      hitSlop={2}
      accessibilityRole="switch"
      aria-checked={onlyMine}
      accessibilityLabel={RECORD_LABELS.onlyMine}
      accessibilityHint={onlyMine ? `Эту ${noun} видишь только ты` : `Эту ${noun} видит вся семья`}
      disabled={disabled}
      onPress={toggle}
      {...(!disabled && pressBySpace(toggle))}
      style={[
        chipShape.chip,
        { backgroundColor: onlyMine ? palette.ink : palette[tone] },
        disabled && styles.disabled,
      ]}
    >
      <ChipFace
        onlyMine={onlyMine}
        text={text}
        color={onlyMine ? palette.labelContrast : palette.label}
      />
    </PressScale>
  );
}

function ChipFace({ onlyMine, text, color }: { onlyMine: boolean; text: string; color: string }) {
  const Icon = onlyMine ? LockIcon : LockOpenIcon;
  return (
    <>
      <Icon size={16} color={color} />
      <Text numberOfLines={1} style={[kitText.chip, chipShape.label, { color }]}>
        {text}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({ disabled: { opacity: 0.6 } });
