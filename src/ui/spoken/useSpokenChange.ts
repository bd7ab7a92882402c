import { useState } from 'react';
import { useSpoken } from './useSpoken';

/** `useSpoken` for what is read anyway as one comes to it: only what it changes into is said. */
export function useSpokenChange(text: string | null) {
  const [first] = useState(text);
  const [isNews, setNews] = useState(false);
  if (!isNews && text !== first) setNews(true);
  return useSpoken(isNews ? text : null);
}
