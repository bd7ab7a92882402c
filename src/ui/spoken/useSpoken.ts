import { use, useEffect, useEffectEvent, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { Beneath } from './Beneath';
import { say } from './say';
import { isReaderComingBack, tellLater } from './windows';

type Heard = Pick<ViewProps, 'role' | 'aria-live'>;

/** By then a screen that is just opening knows that it is in front. */
const OPENED_MS = 100;

/**
 * Has a screen reader say `text` when it comes and whenever it changes, wherever the reader is on
 * this screen. Under a sheet the text waits until the sheet has closed. Under another screen it isn't
 * said at all. What comes back goes on the view that shows the text.
 */
export function useSpoken(text: string | null, _isAlert = false): Heard {
  const { isInFront } = useCurrentScreen();
  const isBeneath = use(Beneath);
  const isNew = useRef(true);

  const mustWait = useEffectEvent(() => isInFront() && (isBeneath() || isReaderComingBack()));
  // Android is told in so many words: it keeps silent about a live text that has only just come.
  const tell = useEffectEvent((news: string) => {
    const isHeard = isInFront() && !mustWait();
    if (isHeard) say(news);
    return isHeard;
  });
  useEffect(() => {
    const mayBeOpening = isNew.current;
    isNew.current = false;
    if (!text || tell(text)) return;
    if (mustWait()) return tellLater(() => tell(text));
    if (!mayBeOpening) return;
    const timer = setTimeout(() => tell(text), OPENED_MS);
    return () => clearTimeout(timer);
  }, [text]);
  return NOTHING_MORE;
}

const NOTHING_MORE: Heard = {};
