/*
 * Wraps every gallery route in the gesture root and the appearance provider, and renders nothing
 * until the fonts are ready.
 */
import { useFonts } from 'expo-font';
import { Slot } from 'expo-router';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { AppearanceProvider } from '@/design';
import { fonts } from '@/design/fonts';
import { useFirstPaint } from '@/shell/useFirstPaint';

export default function GalleryLayout() {
  const [ready] = useFonts(fonts);
  // Stands before the early return because hooks must run on every render.
  useFirstPaint(ready);
  if (!ready) return null;
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <AppearanceProvider>
        <Slot />
      </AppearanceProvider>
    </GestureHandlerRootView>
  );
}
