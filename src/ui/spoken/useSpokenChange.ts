import { useState } from 'react';
import { useSpoken } from './useSpoken';

/** `useSpoken` for a text that screen readers reach anyway: only its changes are announced. */
export function useSpokenChange(text: string | null) {
  const [first] = useState(text);
  const [isNews, setNews] = useState(false);
  if (!isNews && text !== first) setNews(true);
  return useSpoken(isNews ? text : null);
}
