/*
 * Draws a settings row for one digest, with a switch and, while the digest is on, a chip that
 * shows its time. The row keeps no digest state: it reports taps through onToggle and onTime and
 * draws what its props say. TimeChip tracks just its own press.
 */
import { StyleSheet, View } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { InkSwitch } from '@/ui/tasks/InkSwitch';
import { usePressed } from '@/ui/usePressed';

type Props = {
  label: string;
  sub: string;
  value: boolean;
  /** «9:00» */
  time: string;
  /**
   * Locks the switch and the time chip together.
   */
  disabled: boolean;
  onToggle: (value: boolean) => void;
  /**
   * Called on a tap on the chip. It carries no value, as choosing the time is left to the caller.
   */
  onTime: () => void;
};

/**
 * The chip exists only while value is true, so the time of a digest that is off can't be opened
 * from here.
 */
export const DigestRow = ({ label, sub, value, time, disabled, onToggle, onTime }: Props) => (
  <SettingsRow
    icon="document"
    label={label}
    sublabel={sub}
    right={
      <View style={styles.right}>
        {value && <TimeChip value={time} label={label} disabled={disabled} onPress={onTime} />}
        <InkSwitch
          value={value}
          onValueChange={onToggle}
          disabled={disabled}
          accessibilityLabel={label}
          accessibilityHint={sub}
        />
      </View>
    }
  />
);

type TimeChipProps = { value: string; label: string; disabled: boolean; onPress: () => void };

function TimeChip({ value, label, disabled, onPress }: TimeChipProps) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  // The spoken label names the digest, so that chips in different rows can be told apart:
  // «Вечерний план» at 21:00 gives «Время: вечерний план, 21:00». The hitSlop adds 6 above and
  // below the minimum height of 32, which makes a touch area at least 44 high.
  return (
    <Press
      {...pressHandlers}
      accessibilityRole="button"
      accessibilityLabel={`Время: ${label.toLowerCase()}, ${value}`}
      disabled={disabled}
      hitSlop={6}
      onPress={onPress}
      style={[
        styles.chip,
        { backgroundColor: pressed ? palette.separator : palette.track },
        disabled && styles.disabled,
      ]}
    >
      <ThemedText style={styles.time}>{value}</ThemedText>
    </Press>
  );
}

const styles = StyleSheet.create({
  /** On a narrow phone or with a large font, the time wraps onto a line above the switch. */
  right: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: spacing.sm,
  },
  chip: {
    minHeight: 32,
    paddingHorizontal: 10,
    borderRadius: radius.full,
    justifyContent: 'center',
  },
  disabled: { opacity: 0.5 },
  time: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textSemi },
});
