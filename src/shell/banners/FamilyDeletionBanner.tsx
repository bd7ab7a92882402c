/*
 * Shows adults when their family will be deleted, and a tap leads to the family settings.
 * `useComingDeletion` decides whether there is anything to say. The one text built from it is then
 * spoken, drawn and used as the button's label.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { formatDateTimeZone } from '@/contracts/rules/formats';
import { knownTimezone } from '@/contracts/rules/timezone';
import { useSession } from '@/data/session/SessionProvider';
import { radius, spacing, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { typesetNarrow } from '@/ui/typeset';
import { useBannerPlace } from './useBannerPlace';
import { useComingDeletion } from './useComingDeletion';

/** Warns that the family will be deleted, while this can still be cancelled. */
export function FamilyDeletionBanner() {
  const palette = useThemeColor();
  const place = useBannerPlace();
  const { family } = useSession();
  const deletion = useComingDeletion();

  // Becomes falsy as soon as the family or the deletion is missing, and `text` with it. The time
  // is given in the zone from the family's settings.
  const when =
    family &&
    deletion &&
    formatDateTimeZone(deletion.cancelAt, knownTimezone(family.settings.timezone));
  const text = when && `Удаление семьи запланировано: ${when}. Отменить можно в настройках семьи`;
  // Has to stand before the early return, since hooks must run in every render, even in those
  // without a text.
  const heard = useSpoken(text, true);

  if (!text) return null;

  return (
    <View {...heard} style={[place, styles.front]}>
      <Press
        accessibilityRole="button"
        accessibilityLabel={text}
        onPress={() => router.navigate('/family-settings')}
        style={[styles.card, { backgroundColor: palette.reminder }]}
      >
        <ThemedText variant="caption" style={{ color: palette.danger }}>
          {typesetNarrow(text)}
        </ThemedText>
      </Press>
    </View>
  );
}

/**
 * The offline banner has the same place with a `zIndex` of 15, so this warning covers it when both
 * are shown.
 */
const styles = StyleSheet.create({
  front: { zIndex: 20 },
  card: {
    borderRadius: radius.md,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xs + 2,
  },
});
