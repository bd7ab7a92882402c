import { useEffect, useRef } from 'react';
import { deedsCommandErrorMessage } from '@/data/records/purchases';
import { showActionToast } from '@/data/stores/actionToast';
import { useScrollPage } from '@/ui/lists/ScrollPage';

/** About where the section begins, under the title and the tabs. */
const HEAD_HEIGHT = 120;
const SHOWN_MS = 6000;

/** Trouble is told at the top of the section. Whoever has scrolled on, or left, gets a toast too. */
export function useToastIfUnseen() {
  const { scrolled } = useScrollPage();
  const isShown = useRef(false);

  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  return (error: unknown) => {
    const text = deedsCommandErrorMessage(error);
    if (text && (!isShown.current || scrolled.get() > HEAD_HEIGHT))
      showActionToast({ text, shownMs: SHOWN_MS });
  };
}
