/*
 * Maps the given records to chips that hand the whole record back through onPick, and falls back
 * to a written hint if there are none. It keeps no state: what a pick does is up to the parent.
 */
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { RepeatIcon } from '@/design/icons';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typesetSmall } from '@/ui/typeset';
import type { FrequentRecord } from '../phrase/frequent';

const HINT =
  'Напиши как другу: «футбол Льва в пт в 17», «купить молоко и хлеб» — Тамиро разложит сам';

/**
 * Titles must be unique within records, because they serve as React keys.
 */
type Props = { records: FrequentRecord[]; onPick: (record: FrequentRecord) => void };

/** Above an empty field: records that the family adds again and again, or a hint how to begin. */
export function FrequentChips({ records, onPick }: Props) {
  const palette = useThemeColor();
  const glass = { fill: palette.glassFill, stroke: palette.glassStroke };

  // With box-none, a tap in the gaps between the chips isn't caught by the row and reaches what
  // lies behind it.
  return (
    <View pointerEvents="box-none" style={styles.row}>
      {records.length === 0 && (
        <View style={styles.hint}>
          <GlassSurface {...glass} radius={radius.lg} />
          <ThemedText variant="subhead">{typesetSmall(HINT)}</ThemedText>
        </View>
      )}
      {records.map((record) => (
        <PressScale
          key={record.title}
          to={0.95}
          haptic
          hitSlop={3}
          accessibilityRole="button"
          accessibilityLabel={`Ещё раз: ${record.title}`}
          onPress={() => onPick(record)}
          style={styles.chip}
        >
          <GlassSurface {...glass} radius={radius.full} />
          <View>
            <RepeatIcon size={14} color={palette.secondaryLabel} />
          </View>
          <ThemedText
            variant="subhead"
            numberOfLines={1}
            style={[styles.title, { color: palette.label }]}
          >
            {record.title}
          </ThemedText>
        </PressScale>
      ))}
    </View>
  );
}

/**
 * A chip is 38 high, and its hitSlop of 3 on each side makes the touch target 44. A long title
 * shrinks and is cut to one line, since the chip can't grow wider than the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  hint: { flex: 1, paddingHorizontal: 14, paddingVertical: 10 },
  chip: {
    height: 38,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: radius.full,
  },
  title: { flexShrink: 1 },
});
