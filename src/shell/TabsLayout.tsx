import { useQueryClient } from '@tanstack/react-query';
import { Tabs } from 'expo-router/js-tabs';
import type { ComponentProps } from 'react';
import { kindsOnTab } from '@/data/cache/kinds';
import { useAppReminders } from '@/data/records/reminders';
import { useActionToast } from '@/data/stores/actionToast';
import { useMotionReduced } from '@/design';
import { ApkUpdateBanner } from './banners/ApkUpdateBanner';
import { FamilyDeletionBanner } from './banners/FamilyDeletionBanner';
import { OfflineBanner } from './banners/OfflineBanner';
import { ScreenBoundary } from './ScreenBoundary';
import { GlassBar, TAB_NAMES, TabSwipe } from './tabs';

const tabOf = (route = '') => TAB_NAMES.find((name) => route.startsWith(name));

type Props = Omit<ComponentProps<typeof GlassBar>, 'activeName'> & {
  capture: { hasToast: boolean };
};

/** The four main screens. What captures new records over them is handed in by the route. */
export function TabsLayout({ Dock, capture }: Props) {
  const client = useQueryClient();
  const still = useMotionReduced();
  const hasToast = useActionToast() !== null || capture.hasToast;

  const refresh = (route?: string) => {
    for (const kind of kindsOnTab(tabOf(route) ?? '')) {
      client.refetchQueries(
        { queryKey: [kind], type: 'active', stale: true },
        // What a screen has just asked for is on its way already.
        { cancelRefetch: false },
      );
    }
  };

  return (
    <>
      <RemindersPoll />
      <ApkUpdateBanner />
      <FamilyDeletionBanner />
      {/* A toast takes the banner's place, and would leave its edge showing. */}
      {!hasToast && <OfflineBanner />}
      <TabSwipe disabled={capture.active}>
        <Tabs
          screenLayout={({ children }) => (
            <ScreenBoundary hasWayBack={false}>{children}</ScreenBoundary>
          )}
          screenOptions={{ headerShown: false, animation: still ? 'none' : 'shift' }}
          screenListeners={{ focus: ({ target }) => refresh(target) }}
          tabBar={({ state }) => (
            <GlassBar
              activeName={state.routes[state.index]?.name ?? ''}
              Dock={Dock}
              capture={capture}
            />
          )}
        >
          {TAB_NAMES.map((name) => (
            <Tabs.Screen key={name} name={`${name}/index`} />
          ))}
        </Tabs>
      </TabSwipe>
    </>
  );
}

/** Reminders come due on whichever tab one happens to be, also under a screen that covers them. */
function RemindersPoll() {
  useAppReminders(true);
  return null;
}
