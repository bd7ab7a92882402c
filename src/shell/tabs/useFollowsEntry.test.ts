/*
 * Plays routes through the app and checks what the tabs learn about the screen before them. The
 * noted area lives in a module variable that outlasts the mounted screens, so each case makes two
 * visits in a row.
 */
import { QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { openScreen } from '@/data/testing/openScreen';
import { useFollowsEntry, useNotedArea } from './useFollowsEntry';

const client = new QueryClient();

/** Goes from screen to screen up to the tabs. Then Android closes the app, but keeps its process. */
async function visit(...areas: string[]) {
  const app = openScreen(client, () => {
    const [area, open] = useState<string>();
    useNotedArea(area);
    return { area, open };
  });
  for (const area of areas) {
    app.now.open(area);
    await vi.waitFor(() => expect(app.now.area).toBe(area));
  }
  // The tabs have to open before `leave`, because unmounting clears what was noted.
  const tabs = openScreen(client, useFollowsEntry);
  app.leave();
  return tabs.now;
}

test.each([
  ['signing in', ['join', 'login', '(tabs)'], true],
  ['joining', ['join', 'invite', 'joined', '(tabs)'], true],
  ['choosing a new password', ['reset', '(tabs)'], true],
  ['a start', ['(tabs)'], false],
  ['a card that opened the app', ['today', '(tabs)'], false],
  ['the answer to the first phrase', ['family-ready', 'chat', '(tabs)'], false],
])('whether the tabs follow a screen for signing in: after %s', async (_what, areas, expected) => {
  expect(await visit(...areas)).toBe(expected);
  // This visit notes nothing itself, so true would be left over from the visit before.
  expect(await visit('(tabs)')).toBe(false);
});
