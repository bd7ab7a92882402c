/*
 * Draws a card on the surface colour of its surroundings and gives its children the theme of
 * `OffStage`.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { useRim } from '@/ui/stage/useRim';
import { OffStage } from './OffStage';

type Props = { style?: StyleProp<ViewStyle>; children: ReactNode };

export function StageCard({ style, children }: Props) {
  // Must be read out here: inside `OffStage`, `surface` is the raised shade meant for controls.
  const { surface } = useThemeColor();
  const rim = useRim();
  return (
    <View style={[styles.card, rim, { backgroundColor: surface }, style]}>
      <OffStage>{children}</OffStage>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.card, borderCurve: 'continuous' },
});
