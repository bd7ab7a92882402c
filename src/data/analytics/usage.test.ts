/*
 * Tests the buffering of usage events on a fake clock, with a sender that writes the kinds of each
 * batch into `batches`. The events are numbered through `kind`, which shows which of them were
 * sent together and which were lost. The buffer and its timer belong to the module, so every test
 * starts with a new sender and ends by removing it.
 */
import type { StoredUsageEvent } from '@/contracts/usage';
import { setUsageSender, trackUsage } from './usage';

const batches: string[][] = [];
const send = async (events: StoredUsageEvent[], stillCurrent: () => boolean) => {
  // Holds the batch until the test lets it through; only then is `stillCurrent` asked, as the
  // member may have changed meanwhile.
  await answer;
  batches.push(stillCurrent() ? events.map(({ kind }) => kind ?? '') : ['not sent']);
};
let answer = Promise.resolve();

const open = (from: number, to: number) => {
  for (let n = from; n <= to; n += 1) trackUsage('push_opened', { kind: `${n}` });
};

/** Advances the clock and waits for the schema, which is imported on demand. */
async function pass(ms: number) {
  await vi.advanceTimersByTimeAsync(ms);
  await vi.dynamicImportSettled();
}

beforeEach(() => {
  vi.useFakeTimers();
  batches.length = 0;
  answer = Promise.resolve();
  setUsageSender('anna', send);
});
afterEach(() => {
  // Changing the member also empties the buffer and clears the timer, here while the fake clock is
  // still in place.
  setUsageSender(null, null);
  vi.useRealTimers();
});

test('only valid events of opened notifications are sent, after 30 seconds', async () => {
  trackUsage('screen_view', { screen: 'today' });
  // This one is buffered but fails the schema. If it were sent, it would appear as an empty kind.
  trackUsage('push_opened', { screen: 'Анна' });
  open(1, 2);
  await pass(29_999);
  expect(batches).toEqual([]);
  await pass(1);
  expect(batches).toEqual([['1', '2']]);
});

test('while a batch is being sent, only the newest 200 events are kept', async () => {
  let arrive = () => {};
  answer = new Promise((resolve) => {
    arrive = resolve;
  });
  // Event 50 starts the first batch, 1–50. The other 250 wait, and the limit of 200 leaves
  // 101–300, so 51–100 are lost.
  open(1, 300);
  arrive();
  await pass(0);
  expect(batches.map(([first]) => first)).toEqual(['1']);
  for (let batch = 0; batch < 4; batch += 1) await pass(30_000);
  expect(batches.map((batch) => `${batch[0]}–${batch.at(-1)}`)).toEqual([
    '1–50',
    '101–150',
    '151–200',
    '201–250',
    '251–300',
  ]);
});

test('one member’s events are never sent as another’s', async () => {
  open(1, 50);
  open(51, 60);
  // Clears 51–60 from the buffer. The batch 1–50 is already on its way, so only `stillCurrent` can
  // stop it.
  setUsageSender('oleg', send);
  await pass(60_000);
  expect(batches).toEqual([['not sent']]);
});
