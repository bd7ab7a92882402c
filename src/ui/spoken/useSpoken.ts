import { use, useEffect, useEffectEvent, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { Beneath } from './Beneath';
import { say } from './say';
import { isReaderComingBack, tellLater } from './windows';

type Heard = Pick<ViewProps, 'role' | 'aria-live'>;

/** By then a screen that is just opening knows that it is visible. */
const OPENED_MS = 100;
/** How fast screen readers speak by default. */
const MS_PER_LETTER = 85;

/**
 * Makes screen readers announce `text` on mount and whenever it changes, wherever they are on this
 * screen. If a sheet covers it or interrupts the announcement, it is announced once the sheet has
 * closed; under another screen, it isn't announced at all. Spread the result on the view that shows
 * the text.
 */
export function useSpoken(text: string | null, _isAlert = false): Heard {
  const { isInFront } = useCurrentScreen();
  const isBeneath = use(Beneath);
  const isNew = useRef(true);

  const mustWait = useEffectEvent(() => isInFront() && (isBeneath() || isReaderComingBack()));
  // Announced explicitly: Android ignores a live region that has only just appeared.
  const tell = useEffectEvent((news: string) => {
    const isHeard = isInFront() && !mustWait();
    if (isHeard) say(news);
    return isHeard;
  });
  useEffect(() => {
    const mayBeOpening = isNew.current;
    isNew.current = false;
    if (!text) return;

    let stop = () => {};
    const after = (ms: number, act: () => void) => {
      const timer = setTimeout(act, ms);
      stop = () => clearTimeout(timer);
    };
    const tellUncovered = () => {
      if (mustWait()) stop = tellLater(() => tell(text));
    };
    const begin = () => {
      const isHeard = tell(text);
      // A sheet that opens meanwhile interrupts the announcement.
      if (isHeard) after(text.length * MS_PER_LETTER, tellUncovered);
      else tellUncovered();
      return isHeard;
    };
    if (!begin() && !mustWait() && mayBeOpening) after(OPENED_MS, begin);
    return () => stop();
  }, [text]);
  return NOTHING_MORE;
}

const NOTHING_MORE: Heard = {};
