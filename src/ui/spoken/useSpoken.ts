import { use, useEffect, useEffectEvent } from 'react';
import type { ViewProps } from 'react-native';
import { useAskingScreen } from '@/data/cache/onScreen';
import { Beneath } from './Beneath';
import { say } from './say';

type Heard = Pick<ViewProps, 'role' | 'aria-live'>;

/**
 * Has a screen reader say `text` when it comes and whenever it changes, wherever the reader is on
 * this screen. A covered one keeps silent. What comes back goes on the view that shows the text.
 */
export function useSpoken(text: string | null, _isAlert = false): Heard {
  const { isInFront } = useAskingScreen();
  const isBeneath = use(Beneath);

  // Android is told in so many words: it keeps silent about a live text that has only just come.
  const tell = useEffectEvent((news: string) => {
    if (isInFront() && !isBeneath()) say(news);
  });
  useEffect(() => {
    if (text) tell(text);
  }, [text]);
  return NOTHING_MORE;
}

const NOTHING_MORE: Heard = {};
