import type { ReactNode, Ref } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type ViewInstance } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { Choice } from './Choice';
import { formStyles } from './formStyles';

const GAP = 6;
const HEIGHT = 38;
const SMALL_HEIGHT = 34;

type Props = {
  label: string;
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
  /** Tints the background instead of having a fill of its own. */
  paper?: boolean;
  small?: boolean;
  /** Its share of a row whose chips fill the width together. */
  share?: number;
  /** More than one can be chosen. */
  several?: boolean;
  /** For a chip that opens something below. */
  expanded?: boolean;
  accessibilityLabel?: string;
  /** Rendered before the label. */
  children?: ReactNode;
  ref?: Ref<ViewInstance>;
};

export function ChoiceChip({
  label,
  selected,
  onPress,
  disabled = false,
  paper = false,
  small = false,
  share,
  several,
  expanded,
  accessibilityLabel = label,
  children,
  ref,
}: Props) {
  const palette = useThemeColor();
  const { fontScale } = useWindowDimensions();
  const resting = paper ? palette.track : palette.surface;

  return (
    <Choice
      ref={ref}
      accessibilityLabel={accessibilityLabel}
      selected={selected}
      several={several}
      aria-expanded={expanded}
      disabled={disabled}
      hitSlop={reaching(small ? SMALL_HEIGHT : HEIGHT)}
      onPress={onPress}
      style={[
        styles.chip,
        small && styles.small,
        share !== undefined && sharing(share, label, fontScale),
        { backgroundColor: selected ? palette.ink : resting },
      ]}
    >
      {children}
      <Text
        numberOfLines={1}
        style={[formStyles.strong, { color: selected ? palette.labelContrast : palette.label }]}
      >
        {label}
      </Text>
    </Choice>
  );
}

/** A touch target needs 44 points. The next chip is close beside this one, but seldom above it. */
function reaching(height: number) {
  const above = (44 - height) / 2;
  return { top: above, bottom: above, left: GAP / 2, right: GAP / 2 };
}

/** With large system text the row wraps before a word is cut. */
const sharing = (share: number, label: string, fontScale: number) => ({
  flexGrow: share,
  flexBasis: 0,
  // A digit with its star fits at any size.
  minWidth: label.length === 1 ? 34 : (share > 1 ? 47 + 5 * label.length : 44) * fontScale,
  paddingHorizontal: 0,
});

export const ChipRow = ({ children }: { children: ReactNode }) => (
  <View style={styles.row}>{children}</View>
);

const styles = StyleSheet.create({
  chip: {
    minHeight: HEIGHT,
    paddingHorizontal: 14,
    borderRadius: radius.full,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
  },
  small: { minHeight: SMALL_HEIGHT, paddingHorizontal: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
});
