/*
 * Draws a pill that stands for one answer, and a rail that puts such pills on one line. The choice
 * itself belongs to the caller: a chip shows `selected` and reports presses. The rail takes the
 * chips' own props as its list, so both are driven in the same way.
 */
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { asRadio } from '@/ui/primitives/Radio';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = {
  /**
   * In a rail this is also the React key, so labels there have to differ.
   */
  label: string;
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
  /** More than one can be chosen. */
  several?: boolean;
  /**
   * Applied last, over the chip's own look. The rail sets it itself, so a style given with one of
   * its choices has no effect.
   */
  style?: StyleProp<ViewStyle>;
};

/** One of the few answers that a sheet offers. Forms have a smaller chip of their own. */
export function ChoiceChip({
  label,
  selected,
  onPress,
  disabled = false,
  several = false,
  style,
}: Props) {
  const palette = useThemeColor();
  // One choice out of many is a radio button; with `several`, each chip is a button that can be
  // selected by itself. A disabled chip gives `asRadio` false in place of a handler.
  const role = several
    ? { accessibilityRole: 'button' as const, 'aria-selected': selected }
    : asRadio(selected, !disabled && onPress);
  return (
    <PressScale
      to={0.95}
      haptic
      {...role}
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.chip,
        selected
          ? { backgroundColor: palette.ink, borderColor: palette.ink }
          : { backgroundColor: palette.surface, borderColor: palette.separator },
        disabled && styles.disabled,
        style,
      ]}
    >
      <ThemedText
        variant="subhead"
        numberOfLines={1}
        style={[styles.label, { color: selected ? palette.labelContrast : palette.label }]}
      >
        {label}
      </ThemedText>
    </PressScale>
  );
}

/** Chips that fill one line, and scroll sideways if they don't fit. */
export function ChoiceRail({ choices }: { choices: readonly Props[] }) {
  // Without "handled", the first tap while the keyboard is open would only close the keyboard, and
  // the chip would miss it.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.rail}
      contentContainerStyle={styles.chips}
    >
      {choices.map((choice) => (
        <ChoiceChip key={choice.label} {...choice} style={styles.inRail} />
      ))}
    </ScrollView>
  );
}

/**
 * `chips` fills at least the rail's width and `inRail` lets each chip grow, so spare room is
 * shared out; if there is none, the line scrolls. In a rail the side padding of 9 replaces 16,
 * which saves 14 per chip, or 70 for five. `rail` doesn't grow, or the scroll view would take the
 * free height of the sheet.
 */
const styles = StyleSheet.create({
  chip: {
    minHeight: 44,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.5 },
  label: { fontFamily: fontFamily.textMedium },
  rail: { flexGrow: 0 },
  chips: { flexGrow: 1, gap: 6 },
  inRail: { flexGrow: 1, paddingHorizontal: 9 },
});
