import { type ComponentProps, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOutDown } from 'react-native-reanimated';
import { type ActionToast, hideActionToast, useActionToast } from '@/data/stores/actionToast';
import { spacing, useMotionReduced } from '@/design';
import { haptics } from '@/ui/primitives/haptics';
import { noteToastHeight, readBelowToasts } from '@/ui/screen/toastsAtTop';
import { useIsUnderSheet } from '@/ui/sheet/openSheets';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { useSpokenOnArrival } from '@/ui/spoken/useSpokenOnArrival';
import { useTimeToRead } from '@/ui/spoken/useTimeToRead';
import { ToastCard } from './ToastCard';
import { useToastPlace } from './useToastPlace';

const SHOWN_MS = 3000;
const FADE_MS = 180;

/** One toast at a time, some with a button such as «Отменить». */
export function ActionToasts({ isSignedIn }: { isSignedIn: boolean }) {
  const toast = useActionToast();
  const [busyId, setBusyId] = useState<number | null>(null);
  const still = useMotionReduced();

  const isAllowed = isSignedIn || toast?.outlivesSession === true;
  const shown = isAllowed ? toast : null;
  const shownId = shown?.id;
  const place = useToastPlace(shownId);
  const shownMs = useTimeToRead(shown?.shownMs ?? SHOWN_MS);
  const isBusy = shownId === busyId;

  // With a screen reader it takes time to reach the button: such a toast gets the focus and stays
  // until it is closed.
  const isHeld = useScreenReader() && shown?.action !== undefined;

  // Important toasts start their time only when no sheet covers them.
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
    // The action reports its errors itself, in another toast.
    const answer = await action?.run().catch(() => false);
    setBusyId((current) => (current === id ? null : current));
    if (action?.done && answer !== false) sayOnArrival(action.done);
    putAway(id);
  };

  const putAway = (id: number) => {
    hideActionToast(id);
    // By then the toast that tells of a failure is there, too.
    if (isHeld) setTimeout(readBelowToasts);
  };

  if (!shown) return null;
  return (
    <SpokenView
      key={shown.id}
      pointerEvents="box-none"
      said={isHeld ? null : shown.text}
      entering={still ? undefined : FadeIn.duration(FADE_MS)}
      exiting={still ? undefined : FadeOutDown.duration(FADE_MS)}
      onLayout={({ nativeEvent }) => noteToastHeight(nativeEvent.layout.height)}
      style={[styles.place, place]}
    >
      <ToastCard
        toast={shown}
        isBusy={isBusy}
        onAction={() => act(shown)}
        onClose={isHeld && seenId === shownId ? () => putAway(shown.id) : undefined}
      />
    </SpokenView>
  );
}

type SpokenProps = ComponentProps<typeof Animated.View> & { said: string | null };

/** Remounted for each toast: two in a row may have the same text, and both are announced. */
const SpokenView = ({ said, ...view }: SpokenProps) => (
  <Animated.View {...useSpokenOnArrival(said, true)} {...view} />
);

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: spacing.md,
    right: spacing.md,
  },
});
