import { type RefObject, useEffect, useEffectEvent } from 'react';
import type { PointerEvent, ViewInstance, ViewProps } from 'react-native';
import { useAskingScreen } from '@/data/cache/onScreen';
import { type ActionToast, actionToast } from '@/data/stores/actionToast';
import { noteOpener, readFromOpener } from '@/ui/spoken/opener';

/** By then Android can read the page again, or another screen has opened over it. */
const UNCOVERED_MS = 100;

type Layer = RefObject<ViewInstance | null>;

/**
 * Whoever uses keys or a screen reader goes on in `over` while it covers `under`, and then from
 * where they had been. What comes back goes on `under`.
 *
 * On a phone each overlay says itself where it is read first.
 */
export function useFocusOver(isCovering: boolean, _over: Layer, _under: Layer): ViewProps {
  const { isInFront } = useAskingScreen();

  const goBack = useEffectEvent((before: ActionToast | null) => {
    const toast = actionToast();
    // One that has come meanwhile offers something, and has the reader already.
    const hasReader = toast?.action !== undefined && toast !== before;
    if (!hasReader && isInFront()) readFromOpener();
  });

  useEffect(() => {
    if (!isCovering) return;
    const before = actionToast();
    return () => {
      setTimeout(() => goBack(before), UNCOVERED_MS);
    };
  }, [isCovering]);

  return READERS_PRESS;
}

/** A finger's touch is no click, but the reader's double tap is. */
const READERS_PRESS = {
  onClickCapture: ({ target }: PointerEvent) => noteOpener(target as ViewInstance),
};
