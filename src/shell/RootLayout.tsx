/*
 * Prepares the app when the module is loaded, then nests the providers around `Launch`. The
 * appearance is outside of `AppBoundary`, whose fallback needs the theme's colours; the session is
 * inside, so its render errors are caught, too.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { preventAutoHideAsync as keepSystemSplash } from 'expo-splash-screen';
import { initErrorTracking } from '@/data/errors/reporting';
import { clearExportCache } from '@/data/session/dataExport';
import { SessionProvider } from '@/data/session/SessionProvider';
import { afterFirstPaint } from '@/data/stores/firstPaint';
import { AppearanceProvider } from '@/design';
import { AppBoundary } from './AppBoundary';
import { loadFonts, useFontsReady } from './fontsReady';
import { configureNativeNotifications } from './incoming/configureNativeNotifications';
import { Launch } from './Launch';
import { client } from './prepareStart';

// Runs once, before the first render.
initErrorTracking();
configureNativeNotifications();
// From here on the splash stays until `hide` is called. A rejection is swallowed, or it would
// surface as an unhandled one.
keepSystemSplash().catch(() => {});
loadFonts();
afterFirstPaint(clearExportCache);

/** The router's root. The session is restored while the fonts load. */
export function RootLayout() {
  const areFontsReady = useFontsReady();

  return (
    <QueryClientProvider client={client}>
      <AppearanceProvider>
        <AppBoundary>
          <SessionProvider>{areFontsReady && <Launch />}</SessionProvider>
        </AppBoundary>
      </AppearanceProvider>
    </QueryClientProvider>
  );
}
