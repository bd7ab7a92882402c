import { usePathname } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMotionReduced } from '@/design';
import { Navigation } from './Navigation';
import { WakeSplash } from './splash/WakeSplash';
import { useStartRoute } from './useStartRoute';

/** The app, and over it the mascot who wakes up while it gets ready. */
export function Launch() {
  const isOpen = useStartRoute();
  const still = useMotionReduced();
  // A start has one opening: a setting changed later neither begins nor ends it.
  const [splash] = useState(!still);
  // The notification that started the app may have led past Today, where he lives.
  const isOnToday = usePathname() === '/today';

  return (
    <View style={styles.screen}>
      <Navigation isOpen={isOpen} splash={splash} />
      {splash && <WakeSplash ready={isOpen} canLand={isOnToday} />}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
