import { useQueryClient } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reportError } from '@/data/errors/reporting';
import { useThemeColor } from '@/design';
import { FailureBoundary } from '@/ui/FailureBoundary';
import { goBackOr } from '@/ui/screen/goBackOr';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';
import { BrokenState } from '@/ui/states/BrokenState';

type Props = {
  /** Not for a tab: the others stand beneath it. */
  hasWayBack?: boolean;
  children: ReactNode;
};

/** Around each screen: one that can't be drawn says so, and the rest of the app goes on. */
export function ScreenBoundary({ hasWayBack = true, children }: Props) {
  const client = useQueryClient();

  const onFailure = (error: unknown) => {
    reportError(error, 'screen');
    // What it broke over stays in the cache, and a screen that isn't drawn never asks for better.
    void client.refetchQueries({ type: 'inactive' });
  };

  return (
    <FailureBoundary
      onFailure={onFailure}
      instead={(retry) => <BrokenScreen hasWayBack={hasWayBack} onRetry={retry} />}
    >
      {children}
    </FailureBoundary>
  );
}

function BrokenScreen({ hasWayBack, onRetry }: { hasWayBack: boolean; onRetry: () => void }) {
  const { background } = useThemeColor();
  const { top } = useSafeAreaInsets();
  // The router hides a covered screen with all that is inside it, and this stands around it.
  if (!useIsFocused()) return null;
  return (
    <View style={[styles.screen, { backgroundColor: background, paddingTop: top + 14 }]}>
      {hasWayBack && <ScreenHeader title="" onBack={() => goBackOr('/')} />}
      <BrokenState onRetry={onRetry} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 20 },
});
