import { useEffect } from 'react';
import { AccessibilityInfo, type ViewProps } from 'react-native';

type Heard = Pick<ViewProps, 'role' | 'aria-live'>;

/**
 * Has a screen reader say `text` when it comes and whenever it changes, wherever the reader is.
 * What comes back goes on the view that shows it.
 */
export function useSpoken(text: string | null, _isAlert = false): Heard {
  // Android is told in so many words: it keeps silent about a live text that has only just come.
  useEffect(() => {
    if (text) AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
  return NOTHING_MORE;
}

const NOTHING_MORE: Heard = {};
