import { type QueryClient, QueryObserver } from '@tanstack/react-query';
import { REMOVED_FROM_FAMILY, SESSION_ENDED_BY_PASSWORD } from '@/contracts/accountConstants';
import type { AuthSession } from '@/contracts/auth';
import type { ChildJoinCreated } from '@/contracts/childJoin';
import { secureStorage, vault } from '@/design/platform/__mocks__/secureStorage';
import { sampleEntry } from '@/time/sampleEntry';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { TASKS_KEY } from '../cache/keys';
import { connectivity, resetConnectivity } from '../offline/connectivity';
import { loadOutbox, outboxItems, queueText } from '../offline/outbox';
import { hasRestoredSnapshot, suspectRestoredSnapshot } from '../offline/restoreSnapshot';
import { writeSnapshots } from '../offline/snapshot';
import { disk } from '../platform/__mocks__/fileSystem';
import { showActionToast } from '../stores/actionToast';
import { draftAt } from '../stores/drafts';
import { offerFirstPhrase, peekFirstPhrase, takeFirstPhrase } from '../stores/firstPhrase';
import { offerShare, takeShare } from '../stores/pendingShare';
import { createQueryClient } from '../sync/queryClient';
import { sampleMe } from '../testing/sampleMe';
import { acceptSession } from './acceptSession';
import { childJoinStore } from './childJoinStore';
import { createSession } from './createSession';
import { ME } from './me';
import { probeSession } from './probeSession';
import { useEmailAuth as emailAuth } from './useEmailAuth';
import { useFamilyActions as familyActions } from './useFamilyActions';
import { useJoining as joining } from './useJoining';

vi.mock('../errors/reporting');
vi.mock('../api');
vi.mock('../stores/actionToast');

const TOKEN = 'tamiro.session-token';
const SNAPSHOT = 'file:///cache/offline/snapshot.json';
const OUTBOX = 'file:///documents/offline/chat-outbox.json';
const SILENCE = new ApiError(0, 'Нет связи');
const UNAUTHORIZED = new ApiError(401, 'Сессия истекла');

const personOf = (id: string): AuthSession => ({ token: `token-${id}`, ...sampleMe(id) });
const anna = personOf('anna');
const oleg = personOf('oleg');

const service = vi.mocked(api);
let client: QueryClient;
let session: ReturnType<typeof createSession>;

const status = () => {
  const me = session.me();
  if (me) return `signedIn ${me.member.id}`;
  return me === null ? 'anonymous' : 'loading';
};
const accept = (answer: AuthSession) =>
  acceptSession(answer, { client, signInWith: session.signInWith });
const probe = () => probeSession({ session, client, isCancelled: () => false });
/** Runs everything that doesn't wait for a timer. */
const settle = () => vi.advanceTimersByTimeAsync(0);

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  vault.clear();
  disk.clear();
  resetConnectivity();
  client = createQueryClient();
  session = createSession(client);
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Anna used the app yesterday: her token, her tasks and an unsent message are on the phone. */
async function openAnnasPhone({ withSnapshot = true } = {}) {
  await accept(anna);
  client.setQueryData([TASKS_KEY, 'family-anna', 'anna'], [sampleEntry({ id: 'task' })]);
  const stop = writeSnapshots(client, anna);
  await vi.advanceTimersByTimeAsync(3000);
  stop();
  await loadOutbox('anna');
  queueText('anna', { externalId: '1', text: 'привет' });
  const saved = new Map(disk);

  // The app is restarted: only files and secure storage remain.
  session.reset();
  client = createQueryClient();
  session = createSession(client);
  for (const [uri, content] of saved) {
    if (withSnapshot || !uri.startsWith('file:///cache')) disk.set(uri, content);
  }
  resetConnectivity();
}

describe('at start', () => {
  test.each([
    ['no answer', SILENCE, 'signedIn anna', 'offline', 3],
    ['a busy server', new ApiError(503, ''), 'signedIn anna', 'online', 3],
    ['too many requests', new ApiError(429, ''), 'signedIn anna', 'online', 3],
    ['a dead session', UNAUTHORIZED, 'anonymous', 'online', 1],
    ['another refusal', new ApiError(403, ''), 'anonymous', 'online', 1],
  ])('%s, with saved data', async (_name, error, expected, reach, requests) => {
    await openAnnasPhone();
    service.me.mockRejectedValue(error);
    const probing = probe();
    await settle();
    expect(client.getQueryData([TASKS_KEY, 'family-anna', 'anna'])).toEqual(
      requests === 3 ? [sampleEntry({ id: 'task' })] : undefined,
    );
    await vi.advanceTimersByTimeAsync(4500);
    await probing;

    expect(status()).toBe(expected);
    expect(connectivity().reach).toBe(reach);
    expect(service.me).toHaveBeenCalledTimes(requests);
    expect(disk.has(OUTBOX)).toBe(true);
    expect(disk.has(SNAPSHOT)).toBe(requests === 3);
    expect(vault.has(TOKEN)).toBe(error !== UNAUTHORIZED);
  });

  test('without saved data a silent service costs the member no message', async () => {
    await openAnnasPhone({ withSnapshot: false });
    service.me.mockRejectedValue(SILENCE);
    const probing = probe();
    await vi.advanceTimersByTimeAsync(4500);
    await probing;
    expect(status()).toBe('anonymous');

    // Back online, the same session goes on, and the message is still waiting.
    service.me.mockResolvedValue(anna);
    await probe();
    await loadOutbox('anna');
    expect(status()).toBe('signedIn anna');
    expect(outboxItems()).toMatchObject([{ externalId: '1', state: 'waiting' }]);
  });

  test('a screen that fails in a tunnel costs the saved data one start, not more', async () => {
    await openAnnasPhone();
    service.me.mockRejectedValue(SILENCE);
    const start = () => Promise.all([probe(), vi.advanceTimersByTimeAsync(4500)]);
    await start();

    suspectRestoredSnapshot(client);
    await start();
    expect([status(), hasRestoredSnapshot()]).toEqual(['anonymous', false]);

    await start();
    expect([status(), disk.has(OUTBOX)]).toEqual(['signedIn anna', true]);
    expect(client.getQueryData([TASKS_KEY, 'family-anna', 'anna'])).toEqual([
      sampleEntry({ id: 'task' }),
    ]);
  });

  test('a vault that fails never leaves the app at its splash', async () => {
    await openAnnasPhone();
    vi.spyOn(secureStorage, 'getItem').mockRejectedValueOnce(new Error('keystore'));
    await probe();
    expect([status(), disk.has(OUTBOX)]).toEqual(['anonymous', true]);

    // Back in the foreground, still offline: the token can be read again, and everything is there.
    service.me.mockRejectedValue(SILENCE);
    const probing = probe();
    await vi.advanceTimersByTimeAsync(4500);
    await probing;
    expect(status()).toBe('signedIn anna');

    service.me.mockRejectedValue(UNAUTHORIZED);
    vi.spyOn(secureStorage, 'deleteItem').mockRejectedValueOnce(new Error('keystore'));
    await probe();
    await settle();
    expect(status()).toBe('anonymous');
  });

  test.each([
    ['an answer', () => anna],
    ['a refusal', () => Promise.reject(UNAUTHORIZED)],
  ])('%s that comes after a new sign-in changes nothing', async (_name, outcome) => {
    await openAnnasPhone();
    let answer = () => {};
    service.me.mockReturnValueOnce(
      new Promise((resolve) => {
        answer = () => resolve(outcome());
      }),
    );
    const probing = probe();
    await settle();
    service.me.mockResolvedValue(anna);
    await accept(oleg);
    answer();
    await probing;
    await settle();
    expect(status()).toBe('signedIn oleg');
    expect(vault.get(TOKEN)).toBe('token-oleg');
  });
});

test.each([
  ['anna', ['привет']],
  ['oleg', []],
])('anna’s unsent message, when %s signs in at the front door: %j', async (id, texts) => {
  await openAnnasPhone({ withSnapshot: false });
  const recording = 'file:///documents/offline/outbox-media/voice.m4a';
  disk.set(recording, 'звук');
  await accept(personOf(id));
  await loadOutbox(id);
  expect(outboxItems()).toMatchObject(texts.map((text) => ({ text, state: 'waiting' })));
  expect([disk.has(OUTBOX), disk.has(recording)]).toEqual([id === 'anna', id === 'anna']);
});

test('a first phrase survives the front door, but not the end of a session', async () => {
  offerFirstPhrase('Купи хлеб');
  await probe();
  expect([status(), peekFirstPhrase()]).toEqual(['anonymous', 'Купи хлеб']);
  await accept(anna);
  service.logout.mockResolvedValue(null);
  await session.signOut();
  expect(peekFirstPhrase()).toBeNull();
});

test.each([
  ['anna', 'Купи хлеб'],
  ['oleg', null],
])('what waits for anna’s chat, when %s signs in over her by a link: %j', async (id, text) => {
  await accept(anna);
  offerFirstPhrase('Купи хлеб');
  offerShare({ kind: 'text', text: 'Купи хлеб' });
  await accept(personOf(id));
  expect([takeFirstPhrase(), takeShare()]).toEqual([text, text && { kind: 'text', text }]);
});

test.each([
  ['401', UNAUTHORIZED, 'anonymous'],
  ['no answer', SILENCE, 'signedIn anna'],
])('signing out answered with %s', async (_name, error, expected) => {
  await accept(anna);
  service.logout.mockRejectedValue(error);
  await session.signOut().catch(() => {});
  expect(status()).toBe(expected);
  expect(vault.has(TOKEN)).toBe(expected !== 'anonymous');
});

describe('whoever leaves on a slow line isn’t told that the session is over', () => {
  test.each<[string, 'logout' | 'leaveFamily' | 'decideMemberRequest', () => Promise<unknown>]>([
    ['signing out', 'logout', () => session.signOut()],
    ['leaving the family', 'leaveFamily', () => familyActions(session).leaveFamily()],
    ['agreeing to it', 'decideMemberRequest', () => familyActions(session).agreeToLeave('1')],
  ])('%s, whether the answer is late or gets lost', async (_name, request, leave) => {
    for (const [isLost, askedAfter] of [
      [false, 1000],
      [true, 1000],
      [true, 5000],
    ] as const) {
      await accept(anna);
      service.me.mockResolvedValue(anna);
      service[request].mockImplementation(async () => {
        service.me.mockRejectedValue(UNAUTHORIZED);
        await pause(3000);
        if (isLost) throw SILENCE;
        return null as never;
      });
      const leaving = leave().catch(() => {});
      await vi.advanceTimersByTimeAsync(askedAfter);
      // Other requests get the 401 first.
      await session.doubt();
      await vi.advanceTimersByTimeAsync(3000);
      await leaving;
      expect([isLost, askedAfter, status()]).toEqual([isLost, askedAfter, 'anonymous']);
    }
    expect(showActionToast).not.toHaveBeenCalled();
  });

  test('but one who could not leave is told when it ends later', async () => {
    await accept(anna);
    service.logout.mockRejectedValue(SILENCE);
    await expect(session.signOut()).rejects.toThrow();
    service.me.mockResolvedValue(anna);
    await session.doubt();
    service.me.mockRejectedValue(UNAUTHORIZED);
    await session.doubt();
    expect(showActionToast).toHaveBeenCalledOnce();
  });
});

test('five lists are refused: the service is asked once who this is, and has the last word', async () => {
  await accept(anna);
  const fiveRefusals = async () => {
    service.me.mockClear();
    for (let list = 0; list < 5; list += 1) void session.doubt();
    await vi.advanceTimersByTimeAsync(5000);
    return [status(), service.me.mock.calls.length];
  };
  service.me.mockResolvedValue(anna);
  expect(await fiveRefusals()).toEqual(['signedIn anna', 1]);
  service.me.mockRejectedValue(SILENCE);
  expect(await fiveRefusals()).toEqual(['signedIn anna', 3]);
  service.me.mockRejectedValue(UNAUTHORIZED);
  expect(await fiveRefusals()).toEqual(['anonymous', 1]);
  expect(await fiveRefusals()).toEqual(['anonymous', 0]);
});

test.each([
  ['anna', ['Сессия истекла'], ['привет'], 'Купи хлеб'],
  ['anna', [SESSION_ENDED_BY_PASSWORD], ['привет'], 'Купи хлеб'],
  ['anna', [REMOVED_FROM_FAMILY], ['привет'], 'Купи хлеб'],
  ['oleg', ['Сессия истекла'], [], ''],
])(
  'anna’s session is ended elsewhere, and %s signs in: %j',
  async (id, [reason = ''], sent, typed) => {
    await accept(anna);
    await loadOutbox('anna');
    queueText('anna', { externalId: '1', text: 'привет' });
    const typing = draftAt('chat', '');
    typing.set('Купи');
    service.me.mockRejectedValue(new ApiError(401, reason));
    await session.refresh().catch(() => {});
    expect(status()).toBe('anonymous');
    expect(showActionToast).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ text: expect.stringContaining(reason), outlivesSession: true }),
    );
    // Her chat unmounts after that.
    typing.set('Купи хлеб');

    // The app may return to the foreground before anybody signs in.
    await probe();
    await accept(personOf(id));
    await loadOutbox(id);
    expect(outboxItems().map((item) => item.kind === 'text' && item.text)).toEqual(sent);
    expect(draftAt('chat', '').get()).toBe(typed);
  },
);

test('whoever signs out leaves no words behind', async () => {
  await accept(anna);
  service.logout.mockResolvedValue(null);
  const typing = draftAt('chat', '');
  typing.set('Купи');
  // Signing in again by a link doesn't interrupt the same member's writing.
  await accept(anna);
  expect(draftAt('chat', '').get()).toBe('Купи');
  await session.signOut();
  // The chat unmounts after that.
  typing.set('Купи хлеб');
  await accept(anna);
  expect(draftAt('chat', '').get()).toBe('');
});

test('whoever signs in while a dead session is being left stays', async () => {
  await accept(anna);
  service.logout.mockImplementation(async () => {
    await accept(oleg);
    throw UNAUTHORIZED;
  });
  await session.signOut();
  expect([status(), vault.get(TOKEN)]).toEqual(['signedIn oleg', 'token-oleg']);
});

test('a sign-in that fails at its last step costs the member before nothing', async () => {
  await accept(anna);
  await loadOutbox('anna');
  queueText('anna', { externalId: '1', text: 'привет' });
  vi.spyOn(secureStorage, 'setItem').mockRejectedValueOnce(new Error('keystore'));
  await expect(accept(oleg)).rejects.toThrow('keystore');
  expect([status(), outboxItems().length, disk.has(OUTBOX)]).toEqual(['signedIn anna', 1, true]);
});

describe('a new sign-in outlives the end of the session before', () => {
  let answerAfter = 0;
  const answer = () => pause(answerAfter);

  test.each<[string, () => Promise<unknown>]>([
    ['signing out', () => session.signOut()],
    ['leaving the family', () => familyActions(session).leaveFamily()],
    ['an expiry', () => session.doubt()],
  ])('%s, whenever the service answers', async (_name, end) => {
    service.me.mockImplementation(async () => {
      await answer();
      throw UNAUTHORIZED;
    });
    service.logout.mockImplementation(answer);
    service.leaveFamily.mockImplementation(answer);
    for (const operation of ['getItem', 'setItem', 'deleteItem'] as const) {
      const act = secureStorage[operation] as (...given: string[]) => Promise<never>;
      vi.spyOn(secureStorage, operation).mockImplementation(async (...given: string[]) => {
        await pause(3);
        return act(...given).finally(() => pause(3));
      });
    }
    for (answerAfter = 0; answerAfter < 60; answerAfter += 1) {
      const steps = [accept(anna), pause(100).then(end), pause(110).then(() => accept(oleg))];
      await vi.advanceTimersByTimeAsync(300);
      await Promise.all(steps);
      expect([answerAfter, status(), vault.get(TOKEN)]).toEqual([
        answerAfter,
        'signedIn oleg',
        'token-oleg',
      ]);
    }
  });
});

test('a refresh for the member before is neither shown nor held against the next one', async () => {
  await accept(anna);
  let refuse = () => {};
  service.me.mockReturnValueOnce(
    new Promise((_resolve, reject) => {
      refuse = () => reject(UNAUTHORIZED);
    }),
  );
  const refreshing = session.refresh().catch(() => {});
  await settle();
  await accept(oleg);
  refuse();
  await refreshing;
  await settle();
  expect([status(), vault.get(TOKEN)]).toEqual(['signedIn oleg', 'token-oleg']);
});

test('an adult who signs in ends the wait of a child who asked from this phone', async () => {
  await childJoinStore.save('request', 'SEMYA2');
  await accept(anna);
  expect(await childJoinStore.waiting()).toBe(false);
});

test('a child whose corrected name is answered late, after a yes to the first one, waits no more', async () => {
  const answer = Promise.withResolvers<ChildJoinCreated>();
  service.requestChildJoin.mockReturnValue(answer.promise);
  const asked = joining(accept).askToJoin('SEMYA2', 'Соня');
  await accept(anna);
  answer.resolve({ token: 'request', familyName: 'Соколовы', expiresAt: '' });
  await asked;
  expect(await childJoinStore.waiting()).toBe(false);
});

test('registering sends what was typed, colour 0 included, and nothing that is absent', async () => {
  service.register.mockResolvedValue(anna);
  const { registerWithEmail } = emailAuth(session, accept);
  await registerWithEmail('a@b.ru', ' пароль ', 'Семья', 'Анна', 'key', 0);
  const sent = JSON.parse(JSON.stringify(service.register.mock.calls[0]?.[0]));
  expect(sent).toMatchObject({ password: ' пароль ', colorKey: 0, consentGranted: true });
  expect(sent).not.toHaveProperty('aliases');
  expect(status()).toBe('signedIn anna');
});

describe('family actions', () => {
  const actions = () => familyActions(session);

  test('a scheduled deletion counts although the refresh after it fails', async () => {
    await accept(anna);
    const cancelAt = '2026-04-10T09:00:00.000Z';
    service.deleteFamily.mockResolvedValue({
      scheduled: true,
      cancelAt,
      timezone: 'Europe/Moscow',
    });
    service.me.mockRejectedValue(SILENCE);
    await expect(actions().deleteFamily()).resolves.toMatchObject({ cancelAt });
    await settle();
    expect(session.me()?.family.pendingDeletion).toMatchObject({ cancelAt });

    await actions().cancelFamilyDeletion();
    expect(session.me()?.family.pendingDeletion).toBeNull();
  });

  test.each([
    ['the start', probe],
    ['a refresh', () => session.refresh()],
    ['a doubt', () => session.doubt()],
  ])(
    'a saved setting outlives the older answer to %s, and silence after it',
    async (_name, ask) => {
      await openAnnasPhone();
      service.me.mockRejectedValue(SILENCE);
      await Promise.all([probe(), vi.advanceTimersByTimeAsync(4500)]);

      let answerLate = () => {};
      service.me.mockReturnValueOnce(
        new Promise((resolve) => {
          answerLate = () => resolve(anna);
        }),
      );
      const asking = ask();
      await settle();
      service.updateSelf.mockResolvedValue({ ...anna.member, eveningDigest: false });
      await actions().updateSelf({ eveningDigest: false });
      await actions().unbindMessenger();
      answerLate();
      await asking;
      await vi.advanceTimersByTimeAsync(5000);
      expect(session.me()?.member).toMatchObject({ eveningDigest: false, messengerUserId: null });
    },
  );

  test('of several changes at once only the last one asks how things stand', async () => {
    await accept(anna);
    const observer = new QueryObserver(client, { ...ME, notifyOnChangeProps: [] });
    const leave = observer.subscribe(() => {});
    await settle();
    service.me.mockClear().mockResolvedValue(anna);
    service.updateSelf.mockImplementation(async (_token, { colorKey = 0 }) => {
      await pause(colorKey);
      return { ...anna.member, colorKey };
    });
    for (const colorKey of [1, 2, 3]) void actions().updateSelf({ colorKey });
    await vi.advanceTimersByTimeAsync(2);
    expect(service.me).not.toHaveBeenCalled();
    await settle();
    await vi.advanceTimersByTimeAsync(10);
    expect(service.me).toHaveBeenCalledOnce();
    leave();
  });

  test.each([
    [7, undefined],
    [1, SILENCE],
  ])(
    'a colour whose answer is lost fails only if the service has another: %i',
    async (colorKey, failure) => {
      await accept(anna);
      service.updateSelf.mockRejectedValue(SILENCE);
      service.me.mockResolvedValue({ ...anna, member: { ...anna.member, colorKey } });
      const saving = actions().updateSelf({ colorKey: 7 });
      expect(await saving.catch((error) => error)).toBe(failure);
    },
  );

  test('an empty answer means that it is done', async () => {
    await accept(anna);
    service.changeMemberRole.mockResolvedValue(null);
    expect(await actions().changeMemberRole('leva', 'CHILD')).toBe('applied');
    service.deleteFamily.mockResolvedValue(null);
    service.me.mockResolvedValue(anna);
    await expect(actions().deleteFamily()).resolves.toBeNull();
    service.updateSelf.mockResolvedValue(null);
    await expect(actions().updateSelf({ colorKey: 7 })).resolves.toBeUndefined();
  });

  test('usage of the member before is not sent as the next one', async () => {
    await accept(anna);
    await actions().sendUsageEvents([], () => false);
    expect(service.usageEvents).not.toHaveBeenCalled();
  });
});
