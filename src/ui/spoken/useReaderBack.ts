import { useEffect, useEffectEvent } from 'react';
import type { PointerEvent, ViewInstance, ViewProps } from 'react-native';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { type ActionToast, actionToast } from '@/data/stores/actionToast';
import { lastOpener, noteOpener, readFromOpener } from './opener';
import { isPageAwaited, readAwaitedPage } from './pageStart';
import { lastReadAt } from './readFrom';
import { moveSoon } from './say';
import { noteUncovered } from './windows';

/** By then Android can read the page again, or another screen has opened over it. */
const UNCOVERED_MS = 100;

/**
 * When nothing covers a page any more, the reader goes on from the control that it had pressed there.
 * What comes back goes on the page.
 */
export function useReaderBack(isCovered: boolean): ViewProps {
  const { isInFront } = useCurrentScreen();

  const goBack = useEffectEvent((opener: ViewInstance | null, before: ActionToast | null) => {
    const toast = actionToast();
    // One that has come meanwhile offers something, and has the reader already.
    const hasReader = toast?.action !== undefined && toast !== before;
    if (hasReader || !isInFront()) return;
    if (isPageAwaited()) readAwaitedPage();
    else readFromOpener(opener);
  });

  useEffect(() => {
    if (!isCovered) return;
    // On what lies over it something may be pressed, too.
    const opener = lastOpener();
    const before = actionToast();
    return () => {
      noteUncovered();
      const uncoveredAt = Date.now();
      moveSoon(() => {
        // A sheet that closed together with its screen has led back already.
        if (lastReadAt() < uncoveredAt) goBack(opener, before);
      }, UNCOVERED_MS);
    };
  }, [isCovered]);

  return readersPress;
}

/** A finger's touch is no click, but the reader's double tap is. */
export const readersPress: ViewProps = {
  onClickCapture: ({ target }: PointerEvent) => noteOpener(target as ViewInstance),
};
