import { StatusBar } from 'expo-status-bar';
import { type ComponentRef, useLayoutEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { ENTRY_CANVAS } from '@/design';
import { Film } from './Film';
import { fitStage, type Stage } from './stage';

/** Shows what the app is for before it asks for anything. Shown once. */
export function OnboardingScreen() {
  const [stage, setStage] = useState<Stage>();

  const fit = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    if (width !== stage?.width || height !== stage?.height) setStage(fitStage(width, height));
  };

  // `onLayout` comes after the first frame, which would be dark and empty.
  const screen = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    const size = screen.current?.getBoundingClientRect();
    if (size?.width) setStage(fitStage(size.width, size.height));
  }, []);

  return (
    <View ref={screen} style={styles.screen} onLayout={fit}>
      <StatusBar style="light" />
      {stage && <Film stage={stage} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: ENTRY_CANVAS },
});
