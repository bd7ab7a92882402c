/*
 * Tests how markShownBestEffort picks the replies to report, splits them into requests and ends
 * when one fails. The API is mocked, and the size of each request is read from its calls.
 */
import type { ChatEntry } from '@/contracts/chat/entries';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { markShownBestEffort } from './deliveries';

vi.mock('../analytics/product');
vi.mock('../api');

const entries = Array.from({ length: 120 }, (_, n) => ({
  kind: 'assistant',
  id: `${n}`,
  status: 'PENDING',
})) as ChatEntry[];
/**
 * Neither may be reported: one is already shown, the other is the member's own message.
 */
const rest = [
  { kind: 'assistant', id: 'seen', status: 'SHOWN' },
  { kind: 'user', id: 'own', status: 'PENDING' },
] as ChatEntry[];

const report = vi.mocked(api.chatMarkShown);
const sizes = () => report.mock.calls.map(([, { ids }]) => ids.length);

beforeEach(() => {
  vi.clearAllMocks();
  vault.set('tamiro.session-token', 'token');
});

test('pending replies are reported as shown in batches of at most 50', async () => {
  expect(await markShownBestEffort([...entries, ...rest])).toBe(true);
  expect(sizes()).toEqual([50, 50, 20]);
  // With no ids to send, no request is made, and that counts as success.
  expect(await markShownBestEffort(rest)).toBe(true);
  expect(report).toHaveBeenCalledTimes(3);
});

test.each([
  ['no answer', new ApiError(0, 'Нет связи'), 1],
  ['a dead session', new ApiError(401, ''), 0],
])('%s stops the reports without throwing an error', async (_name, error, warnings) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The second batch of 50 fails, so the last 20 are never sent. Only the 401 goes without a
  // console warning.
  report.mockResolvedValueOnce({}).mockRejectedValueOnce(error);
  expect(await markShownBestEffort(entries)).toBe(false);
  expect(sizes()).toEqual([50, 50]);
  expect(warn).toHaveBeenCalledTimes(warnings);
  warn.mockRestore();
});
