import { aloud } from '@/time/aloud';

/**
 * What has a screen reader say these words, and a hint, as people do: labels in their place. What is
 * written out anyway, or isn't plain words, needs none.
 */
export function heardAs(written: unknown, hint?: string) {
  const said = typeof written === 'string' ? aloud(written) : written;
  return {
    ...(typeof said === 'string' && said !== written && { accessibilityLabel: said }),
    ...(hint && { accessibilityHint: aloud(hint) }),
  };
}
