/*
 * Feeds the hook a third row while the list is still closed, and expects it to be held back until
 * `open` is called. `hear` replaces the rows, as arriving entries would, and the fake list has
 * just `scrollToEnd`, the one method that `open` calls.
 */
import { QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { openScreen } from '@/data/testing/openScreen';
import type { LongListRef } from '@/ui/lists/LongList';
import { said } from '../../model/sampleEntries';
import { chatTimeline } from '../../model/timeline';
import type { Row } from './rows';
import { useOpening } from './useOpening';

const rowsOf = (ids: string): Row[] =>
  chatTimeline(
    [...ids].map((id) => said(id)),
    '2025-03-03T06:00:00Z',
    'Europe/Moscow',
  );

test('entries that arrive before the list is visible are added then, and it scrolls to the end', async () => {
  const scrollToEnd = vi.fn();
  const current = { scrollToEnd } as unknown as LongListRef;
  const chat = openScreen(new QueryClient(), () => {
    const [rows, setRows] = useState(() => rowsOf('ab'));
    return { ...useOpening({ current }, rows), hear: (ids: string) => setRows(rowsOf(ids)) };
  });
  const last = () => chat.now.rows.at(-1)?.key;

  chat.now.hear('abc');
  // Gives React a turn to render the new rows. Without it, `b` would be last simply because
  // nothing had rendered yet.
  await new Promise(setImmediate);
  expect(last()).toBe('b');

  chat.now.open();
  await vi.waitFor(() => expect(last()).toBe('c'));
  expect(scrollToEnd).toHaveBeenCalled();
});
