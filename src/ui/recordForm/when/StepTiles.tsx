/*
 * Shows the chosen date and time as two tabs that switch between the steps of the sheet. The
 * caller decides which step is current and supplies both texts; pressing a tile merely asks for
 * its step through `onStep`. Both tiles share one component, which swaps its colours when current.
 */
import type { Ref } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { pressBySpace } from '@/ui/pressBySpace';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { formStyles } from '../pieces/formStyles';

export type WhenStep = 'date' | 'time';

type Props = {
  step: WhenStep;
  /**
   * Ready for display, including the words that stand for a missing date or time.
   */
  date: string;
  time: string;
  /**
   * Lets the caller reach the time tile after the sheet has moved on to that step by itself.
   */
  timeTile: Ref<ViewInstance>;
  onStep: (step: WhenStep) => void;
};

export function StepTiles({ step, date, time, timeTile, onStep }: Props) {
  return (
    <View accessibilityRole="tablist" style={styles.tiles}>
      <StepTile name="Дата" value={date} current={step === 'date'} onPress={() => onStep('date')} />
      <StepTile
        ref={timeTile}
        name="Время"
        value={time}
        current={step === 'time'}
        onPress={() => onStep('time')}
      />
    </View>
  );
}

type TileProps = {
  name: string;
  value: string;
  current: boolean;
  onPress: () => void;
  ref?: Ref<ViewInstance>;
};

function StepTile({ name, value, current, onPress, ref }: TileProps) {
  const palette = useThemeColor();
  // False for the other tile, which React Native skips as a style, so the text keeps its usual
  // colour.
  const onAccent = current && { color: palette.accentContrast };
  return (
    <PressScale
      ref={ref}
      accessibilityRole="tab"
      accessibilityLabel={`${name}: ${value}`}
      aria-selected={current}
      onPress={onPress}
      {...pressBySpace(onPress)}
      style={[
        formStyles.block,
        formStyles.fill,
        styles.tile,
        current
          ? { backgroundColor: palette.accent, borderColor: palette.accent }
          : { backgroundColor: palette.background, borderColor: palette.separator },
      ]}
    >
      <ThemedText variant="caption" style={onAccent}>
        {name}
      </ThemedText>
      <ThemedText variant="heading" numberOfLines={1} adjustsFontSizeToFit style={onAccent}>
        {value}
      </ThemedText>
    </PressScale>
  );
}

/**
 * Both states keep the border and change just its colour, so a tile keeps its size when it becomes
 * current.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: spacing.sm },
  tile: { paddingVertical: 10, borderWidth: 1, gap: 2 },
});
