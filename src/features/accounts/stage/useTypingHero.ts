import { useEffect, useRef, useState } from 'react';
import type { MascotLook, MascotMood } from '@/ui/mascot';
import { useOnChange } from '@/ui/useOnChange';

/** Long enough to bridge the pause between two letters. */
const TYPING_MS = 900;

/**
 * While somebody types, Тамиро listens and follows the end of the line with his eyes. A screen with
 * several questions passes the field's name, so that the next question doesn't count as typing.
 */
export function useTypingHero(text: string, field = ''): { mood: MascotMood; look?: MascotLook } {
  const [typed, setTyped] = useState<{ field: string } | null>(null);
  const lastField = useRef(field);

  useOnChange(text, () => {
    if (lastField.current === field) setTyped({ field });
  });
  useEffect(() => {
    lastField.current = field;
  }, [field]);

  // Each letter sets a new object, which restarts the timer.
  useEffect(() => {
    if (!typed) return;
    const timer = setTimeout(() => setTyped(null), TYPING_MS);
    return () => clearTimeout(timer);
  }, [typed]);

  if (typed?.field !== field) return { mood: 'idle' };
  return { mood: 'listening', look: { x: Math.min(1, text.length / 14) * 1.6 - 0.8, y: -0.8 } };
}
