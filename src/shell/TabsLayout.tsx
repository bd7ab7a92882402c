import { useQueryClient } from '@tanstack/react-query';
import { usePathname } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { type ComponentProps, useEffect, useState } from 'react';
import { refreshScreen } from '@/data/cache/onScreen';
import { useActionToast } from '@/data/stores/actionToast';
import { isFirstPaintDone } from '@/data/stores/firstPaint';
import { useMotionReduced } from '@/design';
import { awaitPage, readAwaitedPage } from '@/ui/spoken/pageStart';
import { ApkUpdateBanner } from './banners/ApkUpdateBanner';
import { FamilyDeletionBanner } from './banners/FamilyDeletionBanner';
import { OfflineBanner } from './banners/OfflineBanner';
import { OfflineNews } from './banners/OfflineNews';
import { CurrentScreenProvider } from './CurrentScreenProvider';
import { ScreenBoundary } from './ScreenBoundary';
import { GlassBar } from './tabs/GlassBar';
import { TabSwipe } from './tabs/TabSwipe';
import { TAB_ROUTES } from './tabs/tabs';

type Props = Omit<ComponentProps<typeof GlassBar>, 'activeName'> & {
  capture: { hasToast: boolean };
};

/** The four main screens. The route passes in what it takes from `features/capture`. */
export function TabsLayout({ Dock, capture }: Props) {
  const client = useQueryClient();
  const still = useMotionReduced();
  const hasToast = useActionToast() !== null || capture.hasToast;
  // «Назад» leads from the other tabs to Today. If the app was opened on one of them, as by a
  // notification, it leaves the app instead.
  const [startsOnToday] = useState(usePathname() === '/today');

  // When the app starts, a screen reader begins by itself. After signing in it has to be moved.
  const [comesLater] = useState(isFirstPaintDone);
  useEffect(() => {
    if (!comesLater) return;
    awaitPage();
    readAwaitedPage();
  }, [comesLater]);

  return (
    <>
      <ApkUpdateBanner />
      <FamilyDeletionBanner />
      {/* A toast appears in the same place, but is smaller than the banner. */}
      {!hasToast && <OfflineBanner />}
      <OfflineNews />
      <TabSwipe disabled={capture.active}>
        <Tabs
          backBehavior={startsOnToday ? 'firstRoute' : 'history'}
          screenLayout={({ children }) => (
            <CurrentScreenProvider>
              <ScreenBoundary hasWayBack={false}>{children}</ScreenBoundary>
            </CurrentScreenProvider>
          )}
          screenOptions={{ headerShown: false, animation: still ? 'none' : 'shift' }}
          screenListeners={{
            focus: () => void (isFirstPaintDone() && refreshScreen(client)),
            transitionEnd: readAwaitedPage,
          }}
          tabBar={({ state }) => (
            <GlassBar
              activeName={state.routes[state.index]?.name ?? ''}
              Dock={Dock}
              capture={capture}
            />
          )}
        >
          {TAB_ROUTES.map((route) => (
            <Tabs.Screen key={route} name={route} />
          ))}
        </Tabs>
      </TabSwipe>
    </>
  );
}
