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
  /** False for tabs, which have no back button. */
  hasWayBack?: boolean;
  children: ReactNode;
};

/** The error boundary of a screen: the rest of the app goes on. */
export function ScreenBoundary({ hasWayBack = true, children }: Props) {
  const client = useQueryClient();

  const onFailure = (error: unknown) => {
    reportError(error, 'screen');
    // Bad cached data may have caused the error. The screen's queries have unmounted, so nothing
    // else would refetch it.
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
  // This is outside of the screen's view, which the router hides while another screen covers it.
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
