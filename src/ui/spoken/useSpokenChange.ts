import { useState } from 'react';
import { useSpoken } from './useSpoken';

/** `useSpoken` for what is read anyway as one comes to it: only what it changes into is said. */
export function useSpokenChange(text: string) {
  const [first, setFirst] = useState<string | null>(text);
  if (first !== null && text !== first) setFirst(null);
  return useSpoken(first === null ? text : null);
}
