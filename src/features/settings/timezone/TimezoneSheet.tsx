/*
 * Lists the time zones to choose from, each with its current offset, and scrolls to the ticked
 * one. The sheet passes a pick on and leaves it to the parent to close it. Zones missing from the
 * offered ones still get a row if they are the current zone or the phone's own.
 */
import { type ComponentProps, type ComponentRef, useRef } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import { TIMEZONE_OPTIONS, timezoneOptionLabel } from '@/contracts/rules/timezoneOptions';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { radius, spacing, useThemeColor } from '@/design';
import { Glyph } from '@/design/icons';
import { useNow } from '@/time/useNow';
import { Radio } from '@/ui/primitives/Radio';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Sheet } from '@/ui/sheet/Sheet';
import { usePressed } from '@/ui/usePressed';
import { timezoneOffsetLabel } from './timezones';

/**
 * The least height of a row, and also the unit for scrolling. A ticked row at y = 540 gives 540 −
 * 3 × 54 = 378, which leaves about three rows in view above it.
 */
const ROW_HEIGHT = 54;
/**
 * Typed as plain strings, so `includes` accepts any zone and not just the offered ones.
 */
const OFFERED: readonly string[] = TIMEZONE_OPTIONS.map(({ value }) => value);

type Props = {
  visible: boolean;
  current: string;
  onClose: () => void;
  /** The parent closes the sheet. */
  onPick: (zone: string) => void;
};

export const TimezoneSheet = ({ visible, onClose, ...list }: Props) => (
  <Sheet visible={visible} title="Часовой пояс" onClose={onClose}>
    <ZoneList {...list} />
  </Sheet>
);

/** Mounted only while the sheet is open: formatting each zone's offset is slow on a phone. */
function ZoneList({ current, onPick }: Pick<Props, 'current' | 'onPick'>) {
  const now = useNow();
  const here = useZoneHere();
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // Scrolls to the ticked zone, which may be far down.
  const showAmongOthers = ({ nativeEvent }: LayoutChangeEvent) =>
    list.current?.scrollTo({ y: nativeEvent.layout.y - 3 * ROW_HEIGHT, animated: false });
  // These rows come first. The set keeps a zone from being listed twice, which would repeat a
  // React key: if the current zone and the phone's are both Asia/Kolkata and it isn't offered, it
  // gets one row.
  const others = [...new Set([current, here])].filter((zone) => !OFFERED.includes(zone));
  // Only the ticked row gets `onLayout`, because its position isn't known before it is laid out.
  return (
    <ScrollView ref={list} nestedScrollEnabled style={styles.list}>
      {[...others, ...OFFERED].map((value) => (
        <ZoneRow
          key={value}
          city={timezoneOptionLabel(value)}
          offset={[timezoneOffsetLabel(value, now), value === here && 'как на телефоне']
            .filter(Boolean)
            .join(' · ')}
          selected={value === current}
          onLayout={value === current ? showAmongOthers : undefined}
          onPress={() => onPick(value)}
        />
      ))}
    </ScrollView>
  );
}

type RowProps = Pick<ComponentProps<typeof Radio>, 'onPress' | 'onLayout'> & {
  selected: boolean;
  city: string;
  offset?: string;
};

/**
 * One row of the list, built as a radio button. `rest` carries the press and layout handlers
 * through to it.
 */
function ZoneRow({ city, offset, selected, ...rest }: RowProps) {
  const { accentSoft, ink } = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  // The label joins city and offset, so a screen reader reads both as one option.
  return (
    <Radio
      accessibilityLabel={offset ? `${city}, ${offset}` : city}
      checked={selected}
      {...rest}
      {...pressHandlers}
      style={[styles.row, selected && { backgroundColor: accentSoft }, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <ThemedText variant="bodyMedium">{city}</ThemedText>
        {offset && <ThemedText variant="subhead">{offset}</ThemedText>}
      </View>
      {selected && <Glyph name="check" size={20} color={ink} />}
    </Radio>
  );
}

/**
 * With a height of at most 420 and rows of 54, not quite eight rows fit, and the others are
 * reached by scrolling.
 */
const styles = StyleSheet.create({
  list: { maxHeight: 420 },
  row: {
    minHeight: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: radius.lg,
    borderCurve: 'continuous',
  },
  texts: { flex: 1, minWidth: 0 },
  pressed: { opacity: 0.6 },
});
