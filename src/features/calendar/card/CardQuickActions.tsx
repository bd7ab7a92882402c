/*
 * Shows up to three equal tiles under a card's title: move, route and remind. Which of them appear
 * depends on the entry and on `movable`. Moving and reminding are left to the caller's callbacks,
 * while the route is opened from here.
 */
import type { ComponentType } from 'react';
import { Linking, StyleSheet, Text, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { fontFamily, radius, shadows, spacing, useThemeColor } from '@/design';
import { BellIcon, ClockIcon, RouteIcon } from '@/design/icons';
import { remindersHere } from '@/time/recordForm/remindersHere';
import { PressScale } from '@/ui/primitives/PressScale';
import { remindersValue, routeUrl } from './cardWording';

/**
 * `movable` is the caller's decision about rights; the other two tiles don't depend on it.
 */
type Props = {
  entry: CalendarEntry;
  timeZone: string;
  movable: boolean;
  onEdit: () => void;
  onRemind: () => void;
};

export function CardQuickActions({ entry, timeZone, movable, onEdit, onRemind }: Props) {
  const { location, startsAt } = entry;
  // An empty row would still take up a gap between the card's sections, so nothing is rendered at
  // all.
  if (!movable && !location && !startsAt) return null;
  // The ternary gives null for an empty location, where `&&` would pass the empty string itself to
  // the view. A link that fails to open is ignored, and the `catch` keeps it from becoming an
  // unhandled rejection.
  return (
    <View style={styles.actions}>
      {movable && <QuickAction Icon={ClockIcon} label="Перенести" onPress={onEdit} />}
      {location ? (
        <QuickAction
          Icon={RouteIcon}
          label="Маршрут"
          onPress={() => Linking.openURL(routeUrl(location)).catch(() => {})}
        />
      ) : null}
      {startsAt !== null && (
        <QuickAction
          Icon={BellIcon}
          label="Напомнить"
          value={remindersValue(remindersHere(entry, timeZone))}
          onPress={onRemind}
        />
      )}
    </View>
  );
}

type ActionProps = {
  Icon: ComponentType<{ size: number; color: string }>;
  label: string;
  value?: string;
  onPress: () => void;
};

/**
 * An empty or absent `value` leaves out both the second line and the colon in the spoken label.
 */
function QuickAction({ Icon, label, value, onPress }: ActionProps) {
  const palette = useThemeColor();
  return (
    <PressScale
      haptic
      accessibilityRole="button"
      accessibilityLabel={value ? `${label}: ${value}` : label}
      onPress={onPress}
      style={[styles.tile, { backgroundColor: palette.surface }]}
    >
      <Icon size={22} color={palette.label} />
      <Text numberOfLines={1} style={[styles.label, { color: palette.label }]}>
        {label}
      </Text>
      {value ? (
        <Text numberOfLines={1} style={[styles.value, { color: palette.secondaryLabel }]}>
          {value}
        </Text>
      ) : null}
    </PressScale>
  );
}

/**
 * `flex: 1` shares the width: two tiles take a half each, three a third.
 */
const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: spacing.sm },
  tile: {
    flex: 1,
    paddingVertical: 14,
    paddingHorizontal: spacing.xs,
    alignItems: 'center',
    borderRadius: radius.card,
    borderCurve: 'continuous',
    ...shadows.card,
  },
  label: { marginTop: 6, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
  value: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textMedium },
});
