import type { ComponentProps } from 'react';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { EntryScreen } from './EntryScreen';

/** Covers a second tap up to 1.5 s after the first, even if the service answers at once. */
const READING_MS = 1500;

/**
 * A screen that opens when the service has answered. On a slow connection people tap the previous
 * screen's button again, and would press whatever has appeared there.
 */
export const AwaitedScreen = (props: ComponentProps<typeof EntryScreen>) => (
  <OnceRead ms={READING_MS} style={{ flex: 1 }}>
    <EntryScreen {...props} />
  </OnceRead>
);
