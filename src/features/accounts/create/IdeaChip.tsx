/*
 * A pill with a suggested name. A tap gives a light haptic and hands the label to the parent,
 * which decides what to do with it. Nothing here remembers whether it was picked.
 */
import { StyleSheet, Text } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';
import { useRim } from '@/ui/stage/useRim';

type Props = { label: string; onPick: (label: string) => void };

export function IdeaChip({ label, onPick }: Props) {
  const palette = useThemeColor();
  const rim = useRim();
  return (
    <PressScale
      to={0.94}
      accessibilityRole="button"
      accessibilityLabel={`Назвать «${label}»`}
      hitSlop={{ top: 4, bottom: 4 }}
      onPress={() => {
        haptics.selection();
        onPick(label);
      }}
      style={[styles.chip, rim, { backgroundColor: palette.surface }]}
    >
      <Text style={[styles.label, { color: palette.label }]}>{label}</Text>
    </PressScale>
  );
}

/**
 * The chip is 40 high, and the hitSlop of 4 above and below makes the touch area 48. Chips stacked
 * with a gap under 8 would have overlapping touch areas.
 */
const styles = StyleSheet.create({
  chip: { height: 40, justifyContent: 'center', paddingHorizontal: 16, borderRadius: radius.full },
  label: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textSemi },
});
