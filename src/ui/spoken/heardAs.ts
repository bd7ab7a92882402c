import { aloud } from '@/time/aloud';

/**
 * Props that make screen readers say a text, and a hint, in full words: a label replaces the text.
 * A text that is written in full anyway, or contains elements, needs no label.
 */
export function heardAs(written: unknown, hint?: string) {
  const said = typeof written === 'string' ? aloud(written) : written;
  return {
    ...(typeof said === 'string' && said !== written && { accessibilityLabel: said }),
    ...(hint && { accessibilityHint: aloud(hint) }),
  };
}
