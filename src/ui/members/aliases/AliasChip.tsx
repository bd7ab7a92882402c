import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PressScale, type PressScaleProps } from '@/ui/primitives/PressScale';
import { useRim } from '@/ui/stage/useRim';

/** What fits into half a row. Longer words have one to themselves. */
const HALF_ROW = 12;
const MARK_LENGTH = 3;

type Props = Omit<PressScaleProps, 'children' | 'style'> & {
  label: string;
  fill: string;
  selected: boolean;
  /** Gets the colour of the chip's text. */
  mark?: (color: string) => ReactNode;
};

export function AliasChip({ label, fill, selected, mark, ...press }: Props) {
  const palette = useThemeColor();
  const rim = useRim();
  const color = selected ? palette.labelContrast : palette.label;
  const isLong = label.length + (mark ? MARK_LENGTH : 0) > HALF_ROW;

  return (
    <PressScale
      to={0.96}
      haptic
      accessibilityLabel={label}
      {...press}
      style={[
        styles.chip,
        isLong && styles.long,
        rim,
        { backgroundColor: selected ? palette.ink : fill },
      ]}
    >
      <Text numberOfLines={1} style={[styles.label, { color }]}>
        {label}
      </Text>
      {mark?.(color)}
    </PressScale>
  );
}

const styles = StyleSheet.create({
  chip: {
    // Two share a row; one left over has it to itself.
    flexBasis: '40%',
    flexGrow: 1,
    flexShrink: 1,
    height: 46,
    paddingHorizontal: 14,
    borderRadius: radius.full,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  long: { flexBasis: '100%' },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textSemi },
});
