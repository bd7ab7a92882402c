import type { Random } from './random';

/** As much of a response as the app reads. */
type Reply = { ok: boolean; status: number; text: () => Promise<string> };
type Ask = () => Promise<Reply>;

const SLOW_MS = 40;

const after = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const lose = () => Promise.reject(new TypeError('Network request failed'));
const refuse = async (): Promise<Reply> => ({ ok: false, status: 500, text: async () => '{}' });

/** What can happen to a change on its way to the service and back. */
const FATES = {
  fine: (ask: Ask) => ask(),
  'slow there': (ask: Ask) => after(SLOW_MS).then(ask),
  'slow back': async (ask: Ask) => {
    const reply = await ask();
    await after(SLOW_MS);
    return reply;
  },
  'request lost': () => after(SLOW_MS).then(lose),
  'response lost': (ask: Ask) => ask().then(lose),
  'refused at once': refuse,
  'refused late': () => after(SLOW_MS).then(refuse),
};

const arrivesLater = (ask: Ask) => {
  void after(SLOW_MS).then(ask);
  return lose();
};

/**
 * Gives the open phone a bad connection: each of its changes meets a random fate, and the look that
 * follows a lost one may fail, too. Other phones, such as `phone.talk`, have a good one.
 *
 * Time passes only in `pass`, and not while the service works: so a seed always gives the same walk,
 * and waiting takes no real time. Call it after `openPhone`.
 *
 * `overtakes`: a request that seemed lost may also arrive after the next one.
 */
export function lossyLine({ pick, isOneIn }: Random, { overtakes = true } = {}) {
  const reach = globalThis.fetch;
  const fates = Object.values(overtakes ? { ...FATES, arrivesLater } : FATES);
  let isBad = true;
  let offlineUntil = 0;
  let underWay = 0;
  let last: Promise<unknown> = Promise.resolve();

  /** One request at a time reaches the service. */
  const askService = (url: string, init: RequestInit): Promise<Reply> => {
    underWay += 1;
    const reply = last.then(async () => {
      const response = await reach(url, init);
      const text = await response.text();
      return { ok: response.ok, status: response.status, text: async () => text };
    });
    last = reply
      .catch(() => {})
      .then(() => {
        underWay -= 1;
      });
    return reply;
  };

  vi.useFakeTimers({
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'],
  });
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    await after(1);
    if (Date.now() < offlineUntil) return lose();
    const ask = () => askService(url, init);
    if (!isBad || init.method === 'GET') return ask();
    const fate = pick(fates);
    return fate(ask).catch((error) => {
      if (isOneIn(2)) offlineUntil = Date.now() + SLOW_MS / 2;
      throw error;
    });
  });
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  const pass = async (ms: number) => {
    for (let passed = 0; passed < ms; passed += 1) {
      vi.advanceTimersByTime(1);
      do {
        // React plans a render in the first, and renders in the second.
        await new Promise(setImmediate);
        await new Promise(setImmediate);
      } while (underWay > 0);
    }
  };

  return {
    /** Lets time pass, in ms. */
    pass,
    /** From now on the connection is good. Waits until everything under way has ended. */
    async settle() {
      isBad = false;
      await pass(10 * SLOW_MS);
    },
  };
}
