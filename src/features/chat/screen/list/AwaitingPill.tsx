/*
 * Shows a button over the list while entries that wait for an answer are out of view. The outer
 * component subscribes to what is visible and lets `outOfSight` choose the count, the target and
 * the direction. The inner one draws that result and hands the target's id back through `onShow`,
 * so the scrolling itself is left to the list.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useStore } from '@/data/stores/createStore';
import { fontFamily, radius, shadows, spacing, useThemeColor } from '@/design';
import { ArrowUpIcon } from '@/design/icons';
import { useFades } from '@/ui/motion/useFades';
import { PressScale } from '@/ui/primitives/PressScale';
import { outOfSight } from '../../model/outOfSight';
import type { Sight } from './sight';

type Props = {
  sight: Sight;
  /**
   * May contain ids that have no row yet, because their page isn't loaded.
   */
  openIds: readonly string[];
  /**
   * Keys of all rows, in the order of the list.
   */
  keys: readonly string[];
  onShow: (id: string) => void;
};

/** Scrolls to entries out of view that wait for the member. */
export function AwaitingPill({ sight, openIds, keys, onShow }: Props) {
  const hidden = outOfSight(openIds, keys, useStore(sight.visible), useStore(sight.followsEnd));
  if (!hidden) return null;
  // The key changes with the direction. When the target moves from above to below, a new pill
  // mounts at the other edge instead of the old one jumping there. A changed count keeps the same
  // pill.
  return <Pill key={String(hidden.above)} {...hidden} onShow={onShow} />;
}

/**
 * Taken from what `outOfSight` returns, so a field added or renamed there is checked here, too.
 */
type PillProps = NonNullable<ReturnType<typeof outOfSight>> & Pick<Props, 'onShow'>;

function Pill({ count, target, above, onShow }: PillProps) {
  const { ink, labelContrast, background } = useThemeColor();
  const fades = useFades(180, 140);
  const label = `Ждут ответа · ${count}`;

  return (
    <Animated.View {...fades} style={[styles.place, above ? styles.atTop : styles.atBottom]}>
      <PressScale
        to={0.95}
        haptic
        hitSlop={5}
        accessibilityRole="button"
        accessibilityLabel={`${label}: показать`}
        onPress={() => onShow(target)}
        style={[styles.pill, { backgroundColor: ink, borderColor: background }]}
      >
        <View style={!above && styles.turnedDown}>
          <ArrowUpIcon size={14} color={labelContrast} />
        </View>
        <Text style={[styles.label, { color: labelContrast }]}>{label}</Text>
      </PressScale>
    </Animated.View>
  );
}

/**
 * With the `hitSlop` of 5 on each side, the minimum height of 34 gives a touch target of 44.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', alignSelf: 'center' },
  atTop: { top: spacing.sm },
  atBottom: { bottom: spacing.sm },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 14,
    // Separates the pill from the member's own bubbles, which have the same colour.
    borderWidth: 1.5,
    borderRadius: radius.full,
    ...shadows.card,
  },
  turnedDown: { transform: [{ rotate: '180deg' }] },
  label: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
});
