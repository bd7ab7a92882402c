import { hide as hideSystemSplash } from 'expo-splash-screen';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { reportError } from '@/data/errors/reporting';
import { useThemeColor } from '@/design';
import { FailureBoundary } from '@/ui/FailureBoundary';
import { BrokenState } from '@/ui/states/BrokenState';

/** For what runs beside the screens, which have boundaries of their own. */
export function AppBoundary({ children }: { children: ReactNode }) {
  const { background } = useThemeColor();

  const onFailure = (error: unknown) => {
    reportError(error, 'app');
    // It waits for a first picture, and this is the only one.
    hideSystemSplash();
  };

  return (
    <FailureBoundary
      onFailure={onFailure}
      instead={(retry) => (
        <View style={{ flex: 1, backgroundColor: background }}>
          <BrokenState onRetry={retry} />
        </View>
      )}
    >
      {children}
    </FailureBoundary>
  );
}
