import { type ComponentProps, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOutDown } from 'react-native-reanimated';
import { type ActionToast, hideActionToast, useActionToast } from '@/data/stores/actionToast';
import { spacing, useMotionReduced } from '@/design';
import { haptics } from '@/ui/primitives/haptics';
import { useIsUnderSheet } from '@/ui/sheet/openSheets';
import { readFromOpener } from '@/ui/spoken/opener';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { useTimeToRead } from '@/ui/spoken/useTimeToRead';
import { ToastCard } from './ToastCard';
import { useToastPlace } from './useToastPlace';

const SHOWN_MS = 3000;
const FADE_MS = 180;

/** One short line at a time, sometimes with a way back. */
export function ActionToasts({ isSignedIn }: { isSignedIn: boolean }) {
  const toast = useActionToast();
  const [busyId, setBusyId] = useState<number | null>(null);
  const place = useToastPlace();
  const still = useMotionReduced();

  const isAllowed = isSignedIn || toast?.outlivesSession === true;
  const shown = isAllowed ? toast : null;
  const shownId = shown?.id;
  const shownMs = useTimeToRead(shown?.shownMs ?? SHOWN_MS);
  const isBusy = shownId === busyId;

  // Whoever listens needs time to get to its button: there it stays, and the reader is led to it.
  const isHeld = useScreenReader() && shown?.action !== undefined;

  // One that must not be missed begins its time only when it can be seen.
  const isCovered = useIsUnderSheet() && (isHeld || shown?.shownMs !== undefined);
  const [seenId, setSeenId] = useState<number>();
  if (!isCovered && seenId !== shownId) setSeenId(shownId);
  const isWaiting = isBusy || seenId !== shownId;

  useEffect(() => {
    if (toast && !isAllowed) hideActionToast();
  }, [toast, isAllowed]);

  useEffect(() => {
    if (shownId === undefined || isWaiting || isHeld) return;
    const timer = setTimeout(() => hideActionToast(shownId), shownMs);
    return () => clearTimeout(timer);
  }, [shownId, shownMs, isWaiting, isHeld]);

  const act = async ({ id, action }: ActionToast) => {
    haptics.tap();
    setBusyId(id);
    // What went wrong is told by the action, in a toast of its own.
    await action?.run().catch(() => {});
    setBusyId((current) => (current === id ? null : current));
    putAway(id);
  };

  const putAway = (id: number) => {
    hideActionToast(id);
    if (isHeld) readFromOpener();
  };

  return (
    <View pointerEvents="box-none" style={[styles.place, place]}>
      {shown && (
        <SpokenView
          key={shown.id}
          pointerEvents="box-none"
          said={isHeld ? null : shown.text}
          entering={still ? undefined : FadeIn.duration(FADE_MS)}
          exiting={still ? undefined : FadeOutDown.duration(FADE_MS)}
        >
          <ToastCard
            toast={shown}
            isBusy={isBusy}
            onAction={() => act(shown)}
            onClose={isHeld && seenId === shownId ? () => putAway(shown.id) : undefined}
          />
        </SpokenView>
      )}
    </View>
  );
}

type SpokenProps = ComponentProps<typeof Animated.View> & { said: string | null };

/** One for each toast: two that follow each other may say the same. */
const SpokenView = ({ said, ...view }: SpokenProps) => (
  <Animated.View {...useSpoken(said, true)} {...view} />
);

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: spacing.md,
    right: spacing.md,
  },
});
