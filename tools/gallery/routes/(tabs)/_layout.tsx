/*
 * Puts the app's bar and swipe handling around a tab navigator and adds two buttons that drive
 * them. One opens or closes a pretend composer, the other pulses the lists tab. The composer's
 * state is kept twice: a shared value that animates, and a React flag that flips at once and also
 * turns off swiping.
 */
import { Tabs } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { radius, useMotionReduced, useThemeColor } from '@/design';
import { GlassBar } from '@/shell/tabs/GlassBar';
import { TabSwipe } from '@/shell/tabs/TabSwipe';
import { TAB_NAMES } from '@/shell/tabs/tabs';
import { DOCK_HEIGHT } from '@/ui/barMetrics';
import { Button } from '@/ui/primitives/Button';
import { pulseTab } from '@/ui/tabPulse';

/** The floating bar over a real tab navigator, with placeholders for what opens above the tabs. */
export default function TabsSample() {
  const palette = useThemeColor();
  const still = useMotionReduced();
  // Stays at 0 as far as this component goes; the button moves only the composer value.
  const voice = useSharedValue(0);
  const composer = useSharedValue(0);
  const [active, setActive] = useState(false);

  // Both lines read the flag of the current render: when it is false, the value animates towards 1
  // and the flag becomes true. They must change together, or the bar would get a flag that
  // contradicts the animation.
  const toggle = () => {
    composer.set(withTiming(active ? 0 : 1));
    setActive(!active);
  };

  return (
    <View style={{ flex: 1 }}>
      <TabSwipe disabled={active}>
        <Tabs
          screenOptions={{
            headerShown: false,
            animation: still ? 'none' : 'shift',
            sceneStyle: { backgroundColor: palette.background },
          }}
          tabBar={({ state }) => (
            <GlassBar
              activeName={state.routes[state.index]?.name ?? ''}
              Dock={Dock}
              capture={{ active, voice, composer }}
            />
          )}
        >
          {TAB_NAMES.map((name) => (
            <Tabs.Screen key={name} name={name} />
          ))}
        </Tabs>
      </TabSwipe>
      <View style={{ position: 'absolute', top: 16, right: 16, gap: 8 }}>
        <Button title={active ? 'Закрыть строку' : 'Открыть строку'} onPress={toggle} />
        <Button title="Запись в списки" onPress={() => pulseTab('lists')} />
      </View>
    </View>
  );
}

/**
 * An empty pill in place of the real dock. The bar decides its width.
 */
function Dock({ width }: { width: number }) {
  const palette = useThemeColor();
  const look = { borderRadius: radius.full, backgroundColor: palette.barFill };
  return <View style={[{ width, height: DOCK_HEIGHT }, look]} />;
}
