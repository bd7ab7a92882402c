/*
 * Draws a row with an icon, a label, a hint, a value and a chevron, and makes it a button only if
 * it gets `onPress`. `KitRow` chooses the wrapper and handles presses, while `KitRowBody` draws
 * the same content in both cases, so pressable and plain rows line up.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { ChevronRightIcon } from '@/design/icons';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import { typesetSmall } from '@/ui/typeset';
import { usePressed } from '@/ui/usePressed';
import { kitText } from './kitText';

type BodyProps = {
  icon?: ReactNode;
  label: string;
  /**
   * A string gets the row's own style and is cut to one line. Anything else is drawn as it stands
   * and brings its own `Text`.
   */
  value?: ReactNode;
  hint?: string;
  hintDanger?: boolean;
  /** By default, pressable rows have one. */
  chevron?: boolean;
  danger?: boolean;
};

type Props = BodyProps & {
  onPress?: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
};

/** One line of a `GroupCard`. */
export function KitRow({
  onPress,
  disabled = false,
  accessibilityLabel,
  accessibilityHint,
  ...body
}: Props) {
  // Both hooks stay above the early return, because a row may gain or lose `onPress` between
  // renders.
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();

  // A plain row has no chevron unless asked for, and `disabled` and `accessibilityHint` have no
  // effect on it.
  if (!onPress) {
    return (
      <View style={styles.row} accessibilityLabel={accessibilityLabel}>
        <KitRowBody {...body} />
      </View>
    );
  }

  const press = () => {
    haptics.tap();
    onPress();
  };

  // The label given here replaces the row's texts for screen readers. By default that is `label`
  // alone, so a value or hint that must be heard belongs in `accessibilityLabel`. An explicit
  // `chevron={false}` survives the `??`.
  return (
    <Press
      {...pressHandlers}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ?? body.label}
      accessibilityHint={accessibilityHint}
      disabled={disabled}
      onPress={press}
      style={[
        styles.row,
        pressed && { backgroundColor: palette.track },
        disabled && styles.disabled,
      ]}
    >
      <KitRowBody {...body} chevron={body.chevron ?? true} />
    </Press>
  );
}

function KitRowBody({ icon, label, value, hint, hintDanger, chevron, danger }: BodyProps) {
  const palette = useThemeColor();
  // An empty value must not render its wrapper: the row's gap would still add 12 points of space
  // for it.
  const hasValue = value !== undefined && value !== null && value !== false && value !== '';

  return (
    <>
      {icon && <View style={styles.icon}>{icon}</View>}
      <View style={styles.texts}>
        <Text
          numberOfLines={1}
          style={[kitText.rowLabel, { color: danger ? palette.danger : palette.label }]}
        >
          {label}
        </Text>
        {hint ? (
          <Text
            style={[
              kitText.rowHint,
              { color: hintDanger ? palette.danger : palette.secondaryLabel },
            ]}
          >
            {typesetSmall(hint)}
          </Text>
        ) : null}
      </View>
      {hasValue && (
        <View style={styles.value}>
          {typeof value === 'string' ? (
            <Text numberOfLines={1} style={[kitText.rowValue, { color: palette.label }]}>
              {value}
            </Text>
          ) : (
            value
          )}
        </View>
      )}
      {chevron && <ChevronRightIcon size={18} color={palette.chevron} />}
    </>
  );
}

/**
 * The minimum height decides for a bare label, which needs only 20 + 2 × 10 = 40. With a one-line
 * hint the row grows to 20 + 2 + 17 + 20 = 59. The limit of 60% keeps a long value from squeezing
 * out the label.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 54,
    paddingHorizontal: spacing.md,
    paddingVertical: 10,
  },
  disabled: { opacity: 0.5 },
  icon: { width: 20, alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
  value: { flexShrink: 1, maxWidth: '60%', alignItems: 'flex-end' },
});
