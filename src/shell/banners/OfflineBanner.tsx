/*
 * Draws a pill with the text from `offlineBannerText`, which combines the connection, the age of
 * the data and the number of waiting messages. While that text is null, only an empty container
 * remains. A tap calls `requestReconnectCheck`, and the pill changes when the connectivity hook
 * reports a new state.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { requestReconnectCheck, useConnectivity } from '@/data/offline/connectivity';
import { useOutbox } from '@/data/offline/outbox';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, radius, shadows, useMotionReduced, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import { PressScale } from '@/ui/primitives/PressScale';
import { offlineBannerText, waitingCount } from './offlineWording';
import { useBannerPlace } from './useBannerPlace';

/** Says that the service can't be reached and how old the data is. A tap checks the connection. */
export function OfflineBanner() {
  const palette = useThemeColor();
  const place = useBannerPlace();
  const still = useMotionReduced();
  const waiting = waitingCount(useOutbox());
  // The current time matters for the date in the text: data of 09:05 is labelled with the time
  // alone on the same day, and with its day as well after midnight.
  const text = offlineBannerText(useConnectivity(), waiting, useNow(), useZoneHere());

  // The container stays mounted without a text, so that the pill inside can fade out when it is
  // removed. `box-none` lets touches beside the pill reach the screen beneath.
  return (
    <View pointerEvents="box-none" style={[place, styles.place]}>
      {text && (
        <Animated.View
          entering={still ? undefined : FadeIn.duration(220)}
          exiting={still ? undefined : FadeOut.duration(160)}
          style={styles.fading}
        >
          <PressScale
            to={0.96}
            hitSlop={6}
            accessibilityRole="button"
            accessibilityLabel={`${text}. Проверить связь`}
            onPress={requestReconnectCheck}
            style={[
              styles.pill,
              { backgroundColor: palette.surface, borderColor: palette.glassRim },
            ]}
          >
            <View style={[styles.dot, { backgroundColor: palette.muted }]} />
            <Text numberOfLines={1} style={[styles.text, { color: palette.secondaryLabel }]}>
              {text}
            </Text>
          </PressScale>
        </Animated.View>
      )}
    </View>
  );
}

/**
 * `maxWidth` and `flexShrink` keep a long text within the container's width, where it is cut off
 * after one line.
 */
const styles = StyleSheet.create({
  place: { zIndex: 15, alignItems: 'center' },
  fading: { maxWidth: '100%' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 32,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: radius.full,
    ...shadows.raised,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 17, fontFamily: fontFamily.textSemi },
});
