import {
  DarkTheme,
  DefaultTheme,
  Stack,
  ThemeProvider,
  useIsFocused,
  useSegments,
} from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { noticeTouch } from '@/data/stores/attendance';
import { ENTRY_CANVAS, useAppearance } from '@/design';
import { COLUMN_MAX } from '@/ui/barMetrics';
import { useReaderBack } from '@/ui/spoken/useReaderBack';
import { CurrentScreenProvider } from './CurrentScreenProvider';
import { isOnEntryStage } from './routeAreas';
import { ScreenBoundary } from './ScreenBoundary';
import { ScreenColors } from './ScreenColors';
import { ActionToastHost } from './toast/ActionToastHost';

/** All screens, in one column that a wide window leaves in its middle. */
export function AppColumn() {
  const { scheme, palette } = useAppearance();
  const { background } = palette;
  const base = scheme === 'dark' ? DarkTheme : DefaultTheme;
  const theme = { ...base, colors: { ...base.colors, background, card: background } };

  return (
    <GestureHandlerRootView style={styles.window}>
      <Surroundings />
      <View
        style={[styles.column, { backgroundColor: background }]}
        onStartShouldSetResponderCapture={noticeTouch}
      >
        <StatusBar style={scheme === 'dark' ? 'light' : 'dark'} />
        <ThemeProvider value={theme}>
          <Stack
            screenLayout={({ children }) => (
              <ScreenColors>
                <CurrentScreenProvider>
                  <ReaderReturns />
                  <ScreenBoundary>{children}</ScreenBoundary>
                </CurrentScreenProvider>
              </ScreenColors>
            )}
            screenOptions={({ route }) => ({
              headerShown: false,
              presentation: route.name === 'compose' ? 'modal' : 'card',
              // The ground shows before the screen does: light between two dark screens is a flash.
              contentStyle: isOnEntryStage(route.name) && { backgroundColor: ENTRY_CANVAS },
            })}
          />
        </ThemeProvider>
        <ActionToastHost />
      </View>
    </GestureHandlerRootView>
  );
}

/** Closing a screen leads whoever listens back to what had opened it. */
function ReaderReturns() {
  useReaderBack(!useIsFocused());
  return null;
}

/** What a tablet shows beside the column: its dark stage goes on, its paper lies on a quiet table. */
function Surroundings() {
  const { scheme, palette } = useAppearance();
  const [route = ''] = useSegments() as string[];
  const table = scheme === 'dark' ? palette.sheetBackdrop : palette.separator;
  const backgroundColor = isOnEntryStage(route) ? ENTRY_CANVAS : table;
  return <View style={[StyleSheet.absoluteFill, { backgroundColor }]} />;
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center' },
  column: { flex: 1, width: '100%', maxWidth: COLUMN_MAX, overflow: 'hidden' },
});
