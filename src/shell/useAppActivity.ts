import { useSegments } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { completeFunnel, trackFunnelStep } from '@/data/analytics/funnel';
import {
  backgroundProductAnalytics,
  pauseProductAnalytics,
  reportProductScreen,
  resetProductAnalytics,
} from '@/data/analytics/product';
import { flushUsage, setUsageSender, trackUsage } from '@/data/analytics/usage';
import { useAskConsent } from '@/data/family/consent';
import { isAppActive, onAppActiveChange } from '@/data/platform/appState';
import { useSession } from '@/data/session/SessionProvider';
import { afterFirstPaint } from '@/data/stores/firstPaint';
import { inProtectedArea } from './routeAreas';

/** Reports the member, the current screen and each return to the app to usage and analytics. */
export function useAppActivity() {
  const { status, member, recordAppOpened, sendUsageEvents } = useSession();
  const askConsent = useAskConsent();
  const memberId = member?.id ?? null;
  const isAnonymous = status === 'anonymous';
  const segments: string[] = useSegments();
  // Segments are patterns such as "today/[eventId]", so reports contain no ids.
  const screen = segments.join('/') || 'index';

  const meet = useEffectEvent(() => {
    resetProductAnalytics(memberId);
    setUsageSender(memberId, sendUsageEvents);
    if (memberId) completeFunnel();
  });

  const comeBack = useEffectEvent(() => {
    // The consent may have been withdrawn on another device: nothing is sent until it is refetched.
    pauseProductAnalytics();
    afterFirstPaint(() => {
      askConsent().catch(() => {});
      recordAppOpened().catch(() => {});
    });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs whenever the member changes.
  useEffect(() => meet(), [memberId]);

  useEffect(() => {
    if (memberId) {
      reportProductScreen(screen);
      trackUsage('screen_view', { screen });
    } else if (isAnonymous && !inProtectedArea(screen.split('/')[0])) {
      afterFirstPaint(() => trackFunnelStep(screen));
    }
  }, [memberId, isAnonymous, screen]);

  useEffect(() => {
    if (!memberId) return;
    if (isAppActive()) comeBack();
    return onAppActiveChange((isActive) => {
      if (isActive) {
        comeBack();
      } else {
        backgroundProductAnalytics();
        flushUsage();
      }
    });
  }, [memberId]);
}
