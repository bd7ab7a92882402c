/*
 * Follows one search through several pages: each change of the oldest row asks for another page,
 * until the sought entry is among the rows. `show` plays the part of a page that has loaded.
 */
import { QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { openScreen } from '@/data/testing/openScreen';
import { said } from '../../model/sampleEntries';
import { chatTimeline } from '../../model/timeline';
import { useSearch } from './useSearch';

const rowsOf = (ids: string) =>
  chatTimeline(
    [...ids].map((id) => said(id)),
    '2025-03-03T06:00:00Z',
    'Europe/Moscow',
  );

test('older pages are loaded until the entry is found, and again after a failure', async () => {
  // Created outside the hook to keep their identity. Both are dependencies of its effect, which
  // would otherwise run after every render during a search.
  const ways = { reveal: vi.fn(), loadOlder: vi.fn() };
  const list = openScreen(new QueryClient(), () => {
    const [rows, setRows] = useState(() => rowsOf('e'));
    return { ...useSearch(rows, ways), show: (ids: string) => setRows(rowsOf(ids)) };
  });
  const untilAsked = (times: number) =>
    vi.waitFor(() => expect(ways.loadOlder).toHaveBeenCalledTimes(times));

  list.now.search('a');
  await untilAsked(1);
  list.now.show('de');
  await untilAsked(2);
  // The oldest row is still `d`, so only the new object made by `search` runs the effect again.
  list.now.search('a');
  await untilAsked(3);
  list.now.show('abcde');
  await vi.waitFor(() => expect(ways.reveal).toHaveBeenLastCalledWith('a'));
});
