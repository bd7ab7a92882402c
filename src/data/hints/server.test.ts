/*
 * Checks that the cached hints and the reports to the service stay in step when answers are late,
 * fail or concern a member who isn't signed in. The api is mocked, so a test decides when a call
 * is answered. The query client is new for each test, but the attempts are counted for the life of
 * the module, so tests that count them need ids of their own.
 */
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { appVersion } from '../platform/build';
import { ME } from '../session/me';
import { createQueryClient } from '../sync/queryClient';
import { runHook } from '../testing/runHook';
import { sampleMe } from '../testing/sampleMe';
import { syncRead, useMarkNewsRead } from './newsReading';
import { useMarkJoinedSeen, useServerHints } from './server';
import { bindHintsOwner } from './store';

vi.mock('../api');
vi.mock('../platform/build', () => ({ appVersion: vi.fn() }));
vi.mock('../session/SessionProvider');

const service = vi.mocked(api);
const KEY = ['hints', 'anna'];
const offline = new ApiError(0, 'Нет связи');

let client: ReturnType<typeof createQueryClient>;
const listed = () => {
  const { news, joined } = Object(client.getQueryData(KEY));
  return [...news, ...joined].map(({ id }: { id: string }) => id);
};

beforeEach(() => {
  vi.resetAllMocks();
  vault.set('tamiro.session-token', 'token');
  bindHintsOwner('anna');
  client = createQueryClient();
  // Seeded data counts as fetched just now, so the hints are fresh for a minute and the tests
  // start a fetch with `refetch`.
  client.setQueryData(KEY, { news: [{ id: 'voice' }, { id: 'prizes' }], joined: [{ id: 'lena' }] });
});

test.each([
  ['1.4.12', { appVersion: '1.4.12' }],
  ['1.4', {}],
  ['1.4.10000', {}],
  ['1.4.12-beta', {}],
  [null, {}],
])('version %s is sent to the service as %o', async (version, introduction) => {
  vi.mocked(appVersion).mockReturnValue(version);
  service.hints.mockResolvedValue({} as never);
  const { refetch } = runHook(client, () => useServerHints());
  await refetch();
  const [, asked] = service.hints.mock.calls[0] ?? [];
  // The round trip through JSON drops `appVersion` when it is undefined.
  expect(JSON.parse(JSON.stringify(asked))).toEqual({ platform: 'android', ...introduction });
});

// The refetch starts first and its answer still contains lena. It must be cancelled before the
// notice is removed, or it would put her back 5 ms later.
test('a dismissed notice disappears at once, and a running refetch does not restore it', async () => {
  service.hints.mockImplementation(
    () => new Promise((resolve) => setTimeout(resolve, 5, { joined: [{ id: 'lena' }] })),
  );
  const late = runHook(client, () => useServerHints()).refetch();
  let answer = () => {};
  // Held open on purpose: success would remove the notice a second time and hide a failure of the
  // first removal.
  service.markJoinedSeen.mockReturnValue(new Promise((resolve) => (answer = () => resolve(null))));
  runHook(client, useMarkJoinedSeen)('lena');
  await vi.waitFor(() => expect(service.markJoinedSeen).toHaveBeenCalled());
  await late;
  expect(listed()).toEqual(['voice', 'prizes']);
  expect(client.getQueryState(KEY)?.isInvalidated).toBe(false);
  answer();
});

// No mounted hook observes the query here, so no refetch follows that would clear the invalidated
// flag.
test('the hints are refetched if a notice could not be reported as seen', async () => {
  service.markJoinedSeen.mockRejectedValue(offline);
  runHook(client, useMarkJoinedSeen)('lena');
  await vi.waitFor(() => expect(client.getQueryState(KEY)?.isInvalidated).toBe(true));
});

// The hook takes the member from `useMe`, so a hints store without an owner doesn't hold the
// report back.
test('a notice dismissed before the local hints are loaded is reported', async () => {
  bindHintsOwner(null);
  runHook(client, useMarkJoinedSeen)('lena');
  await vi.waitFor(() => expect(service.markJoinedSeen).toHaveBeenCalledWith('token', 'lena'));
});

const sync = (id: string) => syncRead(client, { memberId: 'anna', id, opened: null });

// `useMarkNewsRead` notes the reading as on its way before it sends anything, so `syncRead`
// returns at once. The item leaves the cached list only after the service has answered.
test('news whose report is still pending is not reported a second time', async () => {
  let answer = () => {};
  service.markNewsRead.mockReturnValue(new Promise((resolve) => (answer = () => resolve(null))));
  runHook(client, useMarkNewsRead)({ id: 'voice', opened: false });
  await sync('voice');
  await vi.waitFor(() =>
    expect(service.markNewsRead).toHaveBeenCalledExactlyOnceWith('token', 'voice', {
      opened: false,
    }),
  );
  answer();
  await vi.waitFor(() => expect(listed()).toEqual(['prizes', 'lena']));
});

// Attempts are counted before sending, so the fourth call finds three made and returns. `syncRead`
// handles the errors itself, so the loop isn't interrupted.
test('a failing report of read news is tried at most three times', async () => {
  service.markNewsRead.mockRejectedValue(offline);
  for (let time = 0; time < 4; time += 1) await sync('lost');
  expect(service.markNewsRead).toHaveBeenCalledTimes(3);
});

// Four tries would exceed the limit of three if they counted. The report that goes out once anna
// is back shows that each was taken off again.
test('while another member is signed in, news is not reported and no attempt is used up', async () => {
  client.setQueryData(ME.queryKey, sampleMe('oleg'));
  for (let time = 0; time < 4; time += 1) await sync('held');
  expect(service.markNewsRead).not.toHaveBeenCalled();
  client.setQueryData(ME.queryKey, sampleMe('anna'));
  await sync('held');
  expect(service.markNewsRead).toHaveBeenCalledOnce();
});
