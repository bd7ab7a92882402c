/*
 * Draws a row of options of which one is chosen, either as segments of one track or, if compact,
 * as separate pills. The caller owns the value: a tap reports the option, and the fill moves when
 * the new value comes back. If no option equals the value, none is filled.
 */
import { StyleSheet, View } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { Radio } from '@/ui/primitives/Radio';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typeset } from '@/ui/typeset';

/**
 * One type parameter ties the options, the value and the callback together, so a list of themes
 * can't be paired with a handler for phases.
 */
type Props<Value extends string> = {
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
  /** Names the group for screen readers. */
  label: string;
  /** Separate pills instead of one track. */
  compact?: boolean;
};

export function Segments<Value extends string>({
  options,
  value,
  onChange,
  label,
  compact = false,
}: Props<Value>) {
  const palette = useThemeColor();
  // A pill lies directly on the page and needs a surface of its own. A segment stays unfilled
  // because the track behind it already has that colour.
  const resting = compact ? palette.surface : undefined;
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={label}
      // The heading above already names the group, so on a phone it isn't a stop of its own.
      importantForAccessibility="no"
      style={compact ? styles.pills : [styles.track, { backgroundColor: palette.surface }]}
    >
      {options.map((option) => {
        // Decides the fill and the text colour together. Changing one without the other would
        // spoil the contrast.
        const checked = option.value === value;
        return (
          <Radio
            key={option.value}
            checked={checked}
            onPress={() => onChange(option.value)}
            style={[
              styles.segment,
              compact && styles.pill,
              { backgroundColor: checked ? palette.ink : resting },
            ]}
          >
            <ThemedText
              variant="subhead"
              style={[styles.label, { color: checked ? palette.labelContrast : palette.label }]}
            >
              {typeset(option.label)}
            </ThemedText>
          </Radio>
        );
      })}
    </View>
  );
}

/**
 * `flex: 1` gives all options the same width whatever their labels. `pill` comes after `segment`
 * in the style list, so its height of 38 and full radius replace 44 and the card radius. The
 * heights are minimums, which lets a label that wraps make the row taller.
 */
const styles = StyleSheet.create({
  track: {
    flexDirection: 'row',
    padding: 4,
    borderRadius: radius.group,
    borderCurve: 'continuous',
  },
  pills: { flexDirection: 'row', gap: 6 },
  segment: {
    flex: 1,
    minHeight: 44,
    padding: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  pill: { minHeight: 38, borderRadius: radius.full },
  label: { textAlign: 'center' },
});
