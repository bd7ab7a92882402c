import { hide as hideSystemSplash } from 'expo-splash-screen';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { reportError } from '@/data/errors/reporting';
import { useThemeColor } from '@/design';
import { FailureBoundary } from '@/ui/FailureBoundary';
import { BrokenState } from '@/ui/states/BrokenState';

/** Catches errors outside of the screens, which have error boundaries of their own. */
export function AppBoundary({ children }: { children: ReactNode }) {
  const { background } = useThemeColor();

  const onFailure = (error: unknown) => {
    reportError(error, 'app');
    // The splash waits for the first render, which will never come.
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
