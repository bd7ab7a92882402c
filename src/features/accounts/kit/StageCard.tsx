import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppearanceContext, radius, useAppearance } from '@/design';
import { StageContext, useRim } from '../stage';

type Props = { style?: StyleProp<ViewStyle>; children: ReactNode };

/** A card on the stage. What lies on it is off the stage again, and a shade lighter than the card. */
export function StageCard({ style, children }: Props) {
  const outside = useAppearance();
  const rim = useRim();
  const { surface, chevronFaint: raised } = outside.palette;
  const palette = { ...outside.palette, background: surface, surface: raised, track: raised };

  return (
    <View style={[styles.card, rim, { backgroundColor: surface }, style]}>
      <AppearanceContext value={{ ...outside, palette }}>
        <StageContext value={false}>{children}</StageContext>
      </AppearanceContext>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.card, borderCurve: 'continuous' },
});
