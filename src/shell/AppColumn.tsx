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
import { noticeTouch } from '@/data/stores/unattended';
import { ENTRY_CANVAS, useAppearance } from '@/design';
import { COLUMN_MAX } from '@/ui/barMetrics';
import { Beneath } from '@/ui/spoken/Beneath';
import { useReaderBack } from '@/ui/spoken/useReaderBack';
import { isUnderWindow } from '@/ui/spoken/windows';
import { CurrentScreenProvider } from './CurrentScreenProvider';
import { isOnEntryStage } from './routeAreas';
import { ScreenBoundary } from './ScreenBoundary';
import { ScreenColors } from './ScreenColors';
import { ActionToastHost } from './toast/ActionToastHost';

/** All screens, in a column that is centred in wide windows. */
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
        // A press with a screen reader is no touch.
        onClickCapture={noticeTouch}
      >
        <StatusBar style={scheme === 'dark' ? 'light' : 'dark'} />
        <ThemeProvider value={theme}>
          <Stack
            screenLayout={({ children }) => (
              <ScreenColors>
                <CurrentScreenProvider>
                  <ReaderReturns />
                  <Beneath value={isUnderWindow}>
                    <ScreenBoundary>{children}</ScreenBoundary>
                  </Beneath>
                </CurrentScreenProvider>
              </ScreenColors>
            )}
            screenOptions={({ route }) => ({
              headerShown: false,
              presentation: route.name === 'compose' ? 'modal' : 'card',
              // Visible before the screen renders: light would flash between dark screens.
              contentStyle: isOnEntryStage(route.name) && { backgroundColor: ENTRY_CANVAS },
            })}
          />
        </ThemeProvider>
        <ActionToastHost />
      </View>
    </GestureHandlerRootView>
  );
}

/** After a screen closes, moves the screen reader back to the control that had opened it. */
function ReaderReturns() {
  useReaderBack(!useIsFocused());
  return null;
}

/** The area beside the column on a tablet: dark for the screens before sign-in, otherwise grey. */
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
