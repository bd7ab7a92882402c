import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PressScale, type PressScaleProps } from '@/ui/primitives/PressScale';
import { useRim } from '@/ui/stage/useRim';

/** The longest word that fits into half a row. Longer ones get a row of their own. */
const HALF_ROW = 12;
const MARK_LENGTH = 3;

type Props = Omit<PressScaleProps, 'children' | 'style'> & {
  label: string;
  fill: string;
  selected: boolean;
  /** An icon after the label. Receives the colour of the text. */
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
    // Two chips share a row; a single one fills it.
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
