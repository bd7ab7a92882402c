import { usePathname } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMotionReduced } from '@/design';
import { Navigation } from './Navigation';
import { WakeSplash } from './splash/WakeSplash';
import { useStartRoute } from './useStartRoute';

/** The app, covered by the animated splash until it is ready. */
export function Launch() {
  const isOpen = useStartRoute();
  const still = useMotionReduced();
  // Decided once: a later change of the setting must neither start nor stop the splash.
  const [splash] = useState(!still);
  // The mascot lands on Today, but a notification may have opened another screen.
  const isOnToday = usePathname() === '/today';

  return (
    <View style={styles.screen}>
      <Navigation isOpen={isOpen} splash={splash} />
      {splash && <WakeSplash ready={isOpen} canLand={isOnToday} />}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
