/*
 * Small parts of a ticket: an icon, a button that changes the kind, and a line about repetition.
 * They keep no state and take their colours from the theme. The button works out the next kind
 * itself and leaves applying it to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { CartIcon, CheckCircleIcon, ChevronDownIcon, RepeatIcon } from '@/design/icons';
import type { RecordKind } from '@/time/recordForm/draft';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { KIND_LABEL, nextKind } from '../../phrase/kinds';

/**
 * Stands where the day and time would be. Its width of 56 is part of ICON in useTitlePlace, so a
 * new size has to be changed there too.
 */
export function TicketIcon({ isPurchase }: { isPurchase: boolean }) {
  const palette = useThemeColor();
  const Icon = isPurchase ? CartIcon : CheckCircleIcon;
  return (
    <View style={[styles.tile, { backgroundColor: palette.tabActiveFill }]}>
      <Icon size={26} color={palette.ink} />
    </View>
  );
}

/**
 * Each tap moves on to the next kind, without a menu. Capitals are for the eye only; the spoken
 * label keeps the normal spelling. The touch area is at least 8 + 28 + 8 = 44 high.
 */
export function KindSwitch({
  kind,
  onKind,
}: {
  kind: RecordKind;
  onKind: (kind: RecordKind) => void;
}) {
  const { secondaryLabel } = useThemeColor();
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={`${KIND_LABEL[kind]}, сменить тип`}
      hitSlop={8}
      onPress={() => onKind(nextKind(kind))}
      style={styles.kind}
    >
      <ThemedText style={[styles.kindLabel, { color: secondaryLabel }]}>
        {KIND_LABEL[kind].toUpperCase()}
      </ThemedText>
      <ChevronDownIcon size={12} color={secondaryLabel} />
    </Press>
  );
}

/**
 * The pattern needs a number with a space after it and changes the first match only. Other text
 * comes through as it is.
 */
export function RepeatLine({ text }: { text: string }) {
  const { secondaryLabel } = useThemeColor();
  return (
    <View style={styles.repeat}>
      <View style={styles.repeatIcon}>
        <RepeatIcon size={13} color={secondaryLabel} />
      </View>
      <ThemedText variant="subhead" style={styles.repeatText}>
        {/* «до 27 мар» wraps as a whole. */}
        {text.replace(/до (\d+) /, 'до\u00A0$1\u00A0')}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  kind: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 3 },
  kindLabel: { fontSize: 11, lineHeight: 14, fontFamily: fontFamily.textBold, letterSpacing: 0.8 },
  repeat: { flexDirection: 'row', gap: 5 },
  repeatIcon: { paddingTop: 2 },
  repeatText: { flex: 1, lineHeight: 17 },
});
