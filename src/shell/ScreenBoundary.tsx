import { useQueryClient } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reportError } from '@/data/errors/reporting';
import { useThemeColor } from '@/design';
import { FailureBoundary } from '@/ui/FailureBoundary';
import { goBackOr } from '@/ui/screen/goBackOr';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';
import { EmptyState } from '@/ui/states/EmptyState';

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
  return (
    <View style={[styles.screen, { backgroundColor: background, paddingTop: top + 14 }]}>
      {hasWayBack && <ScreenHeader title="" onBack={() => goBackOr('/')} />}
      <EmptyState
        style={styles.message}
        mascot="head"
        title="Не получилось показать"
        hint="Это я что-то сломал, а твои записи целы"
        actionLabel="Повторить"
        onAction={onRetry}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 20 },
  message: { flex: 1, justifyContent: 'center' },
});
