import { useEffect, useEffectEvent } from 'react';
import type { PointerEvent, ViewInstance, ViewProps } from 'react-native';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { type ActionToast, actionToast } from '@/data/stores/actionToast';
import { lastOpener, noteOpener, readFromOpener } from './opener';
import { isPageAwaited, readAwaitedPage } from './pageStart';
import { lastReadAt } from './readFrom';
import { moveSoon } from './say';
import { noteUncovered } from './windows';

/** By then Android can read the page again, or another screen has opened above it. */
const UNCOVERED_MS = 100;

/**
 * When a page is no longer covered, the screen reader returns to the control that was pressed
 * there. Spread the result on the page.
 */
export function useReaderBack(isCovered: boolean): ViewProps {
  const { isInFront } = useCurrentScreen();

  const goBack = useEffectEvent((opener: ViewInstance | null, before: ActionToast | null) => {
    const toast = actionToast();
    // A toast with an action that has appeared meanwhile has the focus already.
    const hasFocus = toast?.action !== undefined && toast !== before;
    if (hasFocus || !isInFront()) return;
    if (isPageAwaited()) readAwaitedPage();
    else readFromOpener(opener);
  });

  useEffect(() => {
    if (!isCovered) return;
    // Read now: later, a control of the covering layer may have been pressed.
    const opener = lastOpener();
    const before = actionToast();
    return () => {
      noteUncovered();
      const uncoveredAt = Date.now();
      moveSoon(() => {
        // A sheet that closed together with its screen has moved the screen reader back already.
        if (lastReadAt() < uncoveredAt) goBack(opener, before);
      }, UNCOVERED_MS);
    };
  }, [isCovered]);

  return readersPress;
}

/** Only a screen reader's double tap is a click, a finger's touch isn't. */
export const readersPress: ViewProps = {
  onClickCapture: ({ target }: PointerEvent) => noteOpener(target as ViewInstance),
};
