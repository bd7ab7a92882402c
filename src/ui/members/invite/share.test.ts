/*
 * Runs `shareText` against a mocked share sheet, one row for each way the sheet can answer, and
 * checks which result comes out.
 */
import { Share } from 'react-native';
import { shareText } from './share';

vi.mock('react-native', () => ({
  Share: { share: vi.fn(), sharedAction: 'sharedAction', dismissedAction: 'dismissedAction' },
}));

/**
 * The second argument becomes the error's `name`, which is what `shareText` tells a dismissal by.
 */
const closed = new DOMException('Share canceled', 'AbortError');

test.each([
  {
    system: 'the phone has sent it',
    answer: async () => ({ action: 'sharedAction' }),
    result: 'shared',
  },
  {
    system: 'the phone has been told no',
    answer: async () => ({ action: 'dismissedAction' }),
    result: 'dismissed',
  },
  { system: 'a browser has sent it', answer: async () => undefined, result: 'shared' },
  {
    system: 'a browser has been told no',
    answer: () => Promise.reject(closed),
    result: 'dismissed',
  },
  {
    system: 'nothing can be shared here',
    // A plain error isn't a dismissal, so `shareText` goes on to copying; `failed` comes out only
    // when that doesn't succeed either.
    answer: () => Promise.reject(new Error()),
    result: 'failed',
  },
])('$system: $result', async ({ answer, result }) => {
  // The cast lets a row answer undefined, as browsers do, which the declared type of `Share.share`
  // doesn't allow.
  vi.mocked(Share.share as () => Promise<unknown>).mockImplementation(answer);
  expect(await shareText('Привет')).toBe(result);
});
