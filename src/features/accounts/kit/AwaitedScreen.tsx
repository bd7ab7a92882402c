import type { ComponentProps } from 'react';
import { OnceRead, SCREEN_READING_MS } from '@/ui/sheet/OnceRead';
import { EntryScreen } from './EntryScreen';

/**
 * A screen that opens when the service has answered. On a slow connection people tap the previous
 * screen's button again, and would press whatever has appeared there.
 */
export const AwaitedScreen = (props: ComponentProps<typeof EntryScreen>) => (
  <OnceRead ms={SCREEN_READING_MS} style={{ flex: 1 }}>
    <EntryScreen {...props} />
  </OnceRead>
);
