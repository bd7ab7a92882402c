import { usePathname } from 'expo-router';
import { hide as hideSystemSplash } from 'expo-splash-screen';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { useMotionReduced } from '@/design';
import { Navigation } from './Navigation';
import { OfflineStart } from './OfflineStart';
import { WakeSplash } from './splash/WakeSplash';
import { useStartRoute } from './useStartRoute';

/** The app, covered by the animated splash until it is ready. */
export function Launch() {
  const isOpen = useStartRoute();
  const isOffline = useOfflineStart(isOpen);
  const isReady = isOpen || isOffline;
  const still = useMotionReduced();
  // Decided once: a later change of the setting must neither start nor stop the splash.
  const [splash] = useState(!still);
  // The mascot lands on Today, but a notification may have opened another screen.
  const isOnToday = usePathname() === '/today';

  useEffect(() => {
    if (!splash && isReady) hideSystemSplash();
  }, [splash, isReady]);

  return (
    <View style={styles.screen}>
      <Navigation isOpen={isOpen} />
      {isOffline && <OfflineStart />}
      {splash && <WakeSplash ready={isReady} canLand={isOnToday} />}
    </View>
  );
}

/** Whether the service is out of reach. True until the first screen renders: nothing flashes. */
function useOfflineStart(isOpen: boolean) {
  const session = useSession();
  const isUnanswered = session.status === 'loading' && session.isUnanswered;
  const [isOffline, setOffline] = useState(false);
  if (isUnanswered && !isOffline) setOffline(true);
  if (isOpen && isOffline) setOffline(false);
  return isOffline;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
