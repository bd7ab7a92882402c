/*
 * Fetches the site's manifest after mounting and, if it names a newer build, shows a card with a
 * link to the download page and a button that hides it. The answer passes through `needsApkUpdate`
 * into state. The card is drawn only while that state is true, nobody has hidden it and
 * `useComingDeletion` returns nothing. Hiding is kept in component state as well, so it lasts
 * until the banner is mounted anew.
 */
import { openURL } from 'expo-linking';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { settings } from '@/contracts/settings';
import { runtimeVersion } from '@/data/platform/build';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { needsApkUpdate } from './needsApkUpdate';
import { useBannerPlace } from './useBannerPlace';
import { useComingDeletion } from './useComingDeletion';

const APK_MANIFEST_URL = `${settings.siteUrl}/download/android/latest.json`;
const APK_PAGE_URL = `${settings.siteUrl}/android?utm_source=app_update`;

/** The APK is downloaded from our site, so no app store announces new versions. */
export function ApkUpdateBanner() {
  const palette = useThemeColor();
  const place = useBannerPlace();
  const hasNewer = useNewerVersion();
  const [isDismissed, setDismissed] = useState(false);
  // Both banners have the same place, and the deletion is more urgent.
  const deletion = useComingDeletion();

  // Stands below all hooks, which have to run in the same order in every render. The fetched
  // result stays in state meanwhile, so the card can appear without another request once the
  // deletion is cancelled.
  if (!hasNewer || isDismissed || deletion) return null;

  return (
    <View style={[place, styles.card, { backgroundColor: palette.ink }]}>
      <SpokenText variant="caption" isAlert style={[styles.text, { color: palette.labelContrast }]}>
        Вышла новая версия Тамиро
      </SpokenText>
      <Press
        accessibilityRole="link"
        onPress={() => openURL(APK_PAGE_URL).catch(() => {})}
        style={[styles.link, { backgroundColor: palette.accent }]}
      >
        <ThemedText
          variant="caption"
          style={{ color: palette.accentContrast, fontFamily: fontFamily.textSemi }}
        >
          Обновить
        </ThemedText>
      </Press>
      <Press
        accessibilityRole="button"
        accessibilityLabel="Скрыть"
        hitSlop={12}
        onPress={() => setDismissed(true)}
      >
        <Text style={{ color: palette.labelContrast }}>✕</Text>
      </Press>
    </View>
  );
}

/** Fetched once after each start. Errors are ignored. */
function useNewerVersion(): boolean {
  const [hasNewer, setHasNewer] = useState(false);
  useEffect(() => {
    // On other channels nothing is requested and the state stays false, so the card never appears
    // there.
    if (settings.updateChannel !== 'production') return;
    const controller = new AbortController();
    // `no-store` keeps an older manifest in the HTTP cache from being used. An answer with an
    // error status becomes null, for which `needsApkUpdate` returns false.
    fetch(APK_MANIFEST_URL, { cache: 'no-store', signal: controller.signal })
      .then((answer) => (answer.ok ? answer.json() : null))
      .then((manifest) => setHasNewer(needsApkUpdate(runtimeVersion(), manifest)))
      .catch(() => {});
    return () => controller.abort();
  }, []);
  return hasNewer;
}

const styles = StyleSheet.create({
  card: {
    zIndex: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderRadius: radius.lg,
    paddingLeft: spacing.md,
    paddingRight: spacing.sm,
    paddingVertical: spacing.sm,
  },
  text: { flex: 1 },
  link: {
    borderRadius: radius.full,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.xs + 2,
  },
});
