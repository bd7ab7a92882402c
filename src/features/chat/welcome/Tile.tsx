/*
 * Renders a pressable tile with a round icon, a title and a hint, which enters with a delay that
 * depends on its order. The outer animated view handles the entrance and the place in the layout,
 * while PressScale inside it handles the press, so the two effects sit on separate views.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmEnter, fontFamily, radius, shadows, useMotionReduced, useThemeColor } from '@/design';
import type { IconProps } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typeset } from '@/ui/typeset';

type Props = {
  Icon: ComponentType<IconProps>;
  title: string;
  hint: string;
  /** Position among the tiles, which appear one after another. */
  order: number;
  /**
   * Called for a press anywhere on the tile, since the icon and both texts lie inside one button.
   */
  onPress: () => void;
};

export function Tile({ Icon, title, hint, order, onPress }: Props) {
  const { surface, track, label } = useThemeColor();
  // With reduced motion the entrance is left out altogether. Otherwise order 0 gives calmEnter
  // 260, order 1 gives 320 and order 2 gives 380.
  const still = useMotionReduced();

  return (
    <Animated.View entering={still ? undefined : calmEnter(260 + order * 60)} style={styles.place}>
      <PressScale
        to={0.96}
        haptic
        accessibilityRole="button"
        accessibilityLabel={`${title}. ${hint}`}
        onPress={onPress}
        style={[styles.tile, { backgroundColor: surface }]}
      >
        <View style={[styles.holder, { backgroundColor: track }]}>
          <Icon size={18} color={label} />
        </View>
        <ThemedText style={styles.title}>{typeset(title)}</ThemedText>
        <ThemedText variant="subhead" style={styles.hint}>
          {typeset(hint)}
        </ThemedText>
      </PressScale>
    </Animated.View>
  );
}

/**
 * In a row, flex: 1 gives the tiles equal widths. The flexGrow on the inner tile fills its
 * wrapper, so a tile with a short hint is as tall as its neighbour.
 */
const styles = StyleSheet.create({
  place: { flex: 1 },
  tile: {
    flexGrow: 1,
    padding: 12,
    borderRadius: radius.group,
    borderCurve: 'continuous',
    ...shadows.card,
  },
  holder: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 6,
    borderRadius: radius.full,
  },
  title: { fontSize: 15, lineHeight: 19, fontFamily: fontFamily.textBold },
  hint: { lineHeight: 17 },
});
