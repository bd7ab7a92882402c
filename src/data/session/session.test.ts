/*
 * Plays through sign-ins, restarts, sign-outs and expiries on an in-memory phone, where `vault` is
 * the secure storage and `disk` the files, and checks who is signed in afterwards and what is
 * still stored. The tests share `client` and `session`: `beforeEach` makes them anew, and
 * `openAnnasPhone` replaces them to imitate a restart, so helpers read them at the time of the
 * call. `service.me` plays the service's verdict on the session. Time is fake, so a test starts an
 * operation, advances the clock and only then awaits it.
 */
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

// Vitest hoists these calls above the imports, so the modules under test get the mocks too,
// although their imports are written first.
vi.mock('../errors/reporting');
vi.mock('../api');
vi.mock('../stores/actionToast');

const TOKEN = 'tamiro.session-token';
const SNAPSHOT = 'file:///cache/offline/snapshot.json';
const OUTBOX = 'file:///documents/offline/chat-outbox.json';
/**
 * Status 0 stands for no response at all. The session check repeats such a request and keeps the
 * member, whereas a 401 ends the session at the first response.
 */
const SILENCE = new ApiError(0, 'Нет связи');
const UNAUTHORIZED = new ApiError(401, 'Сессия истекла');

const personOf = (id: string): AuthSession => ({ token: `token-${id}`, ...sampleMe(id) });
const anna = personOf('anna');
const oleg = personOf('oleg');

const service = vi.mocked(api);
let client: QueryClient;
let session: ReturnType<typeof createSession>;

/**
 * A falsy `me` has two meanings, so null is compared strictly: after a sign-out it gives
 * 'anonymous', while undefined, as after a start without any response, gives 'loading'.
 */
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

// The vault, the disk and the connectivity belong to their modules and outlive a test, so they are
// emptied by hand. Fake timers come first, so that any timer the new client or session starts runs
// on the fake clock.
beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  vault.clear();
  disk.clear();
  resetConnectivity();
  client = createQueryClient();
  session = createSession(client);
});
// Takes the spies off `secureStorage`, or a slowed or failing operation would carry over into the
// next test.
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/**
 * `setTimeout` is looked up when this is called, so under fake timers the pause ends only once a
 * test has advanced the clock.
 */
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Anna used the app yesterday: her token, her tasks and an unsent message are on the phone. */
async function openAnnasPhone({ withSnapshot = true } = {}) {
  await accept(anna);
  client.setQueryData([TASKS_KEY, 'family-anna', 'anna'], [sampleEntry({ id: 'task' })]);
  const stop = writeSnapshots(client, anna);
  // The snapshot isn't written at once, so the clock has to move before `stop` ends the writing.
  await vi.advanceTimersByTimeAsync(3000);
  stop();
  await loadOutbox('anna');
  queueText('anna', { externalId: '1', text: 'привет' });
  // The copy is taken before `session.reset()`, so whatever the reset does to the files,
  // yesterday's can be put back afterwards.
  const saved = new Map(disk);

  // The app is restarted: only files and secure storage remain.
  session.reset();
  // A new client has an empty cache. What a test then finds in it must come from the snapshot or
  // from the service.
  client = createQueryClient();
  session = createSession(client);
  for (const [uri, content] of saved) {
    if (withSnapshot || !uri.startsWith('file:///cache')) disk.set(uri, content);
  }
  resetConnectivity();
}

// The last column counts the requests. An error that may pass is retried twice, which makes 3.
// Other errors settle the matter after 1.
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
    // No retry has run yet: the saved tasks are on show after the first failure, while a rejected
    // session's data is already gone.
    expect(client.getQueryData([TASKS_KEY, 'family-anna', 'anna'])).toEqual(
      requests === 3 ? [sampleEntry({ id: 'task' })] : undefined,
    );
    // The two retries wait 1500 × 1 and 1500 × 2 ms, together 4500. With less, `probing` would
    // never settle.
    await vi.advanceTimersByTimeAsync(4500);
    await probing;

    expect(status()).toBe(expected);
    expect(connectivity().reach).toBe(reach);
    expect(service.me).toHaveBeenCalledTimes(requests);
    expect(disk.has(OUTBOX)).toBe(true);
    expect(disk.has(SNAPSHOT)).toBe(requests === 3);
    // A 403 also signs the member out, yet the token stays in the vault; of these errors only the
    // 401 removes it.
    expect(vault.has(TOKEN)).toBe(error !== UNAUTHORIZED);
  });

  test('an offline start without saved data loses no queued message', async () => {
    await openAnnasPhone({ withSnapshot: false });
    service.me.mockRejectedValue(SILENCE);
    const probing = probe();
    await vi.advanceTimersByTimeAsync(4500);
    await probing;
    // The token was found, so the service was asked, but neither it nor a snapshot could tell who
    // the member is. That must not count as signed out.
    expect(status()).toBe('loading');

    // Back online, the same session goes on, and the message is still waiting.
    service.me.mockResolvedValue(anna);
    // `me()` is still undefined, so this probe reads the token again before it asks the service.
    await probe();
    await loadOutbox('anna');
    expect(status()).toBe('signedIn anna');
    expect(outboxItems()).toMatchObject([{ externalId: '1', state: 'waiting' }]);
  });

  test('saved data that may have crashed a screen is skipped for one start only', async () => {
    await openAnnasPhone();
    service.me.mockRejectedValue(SILENCE);
    // The probe waits for its retries, so the clock has to advance alongside it; awaiting the
    // probe alone would hang.
    const start = () => Promise.all([probe(), vi.advanceTimersByTimeAsync(4500)]);
    await start();

    suspectRestoredSnapshot(client);
    await start();
    // A check without a response changes nothing about who is signed in, so 'loading' shows that
    // this start didn't restore the snapshot.
    expect([status(), hasRestoredSnapshot()]).toEqual(['loading', false]);

    // The suspicion was used up by the previous start, and the snapshot file survived it, so
    // member and tasks are back.
    await start();
    expect([status(), disk.has(OUTBOX)]).toEqual(['signedIn anna', true]);
    expect(client.getQueryData([TASKS_KEY, 'family-anna', 'anna'])).toEqual([
      sampleEntry({ id: 'task' }),
    ]);
  });

  test('an error of the secure storage does not block the start', async () => {
    await openAnnasPhone();
    // Only the first read fails. `openSavedSession` then steps out without deleting any files and
    // returns false, so the service isn't asked.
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
    // The token can't be deleted this time. The sign-out must still go through, and the storage
    // error must not come out of the probe.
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
        // `outcome` is called only now, so the rejected promise of the second row doesn't exist
        // before somebody handles it. Resolving with it makes the outer promise reject.
        answer = () => resolve(outcome());
      }),
    );
    const probing = probe();
    await settle();
    // From here on, any further request would bring Anna, so a refetch under the wrong session
    // would show up in the status below.
    service.me.mockResolvedValue(anna);
    await accept(oleg);
    answer();
    await probing;
    await settle();
    expect(status()).toBe('signedIn oleg');
    expect(vault.get(TOKEN)).toBe('token-oleg');
  });
});

// Unsent messages belong to a member, not to the phone: Anna finds hers again, while Oleg's
// sign-in deletes both her outbox and its recordings.
test.each([
  ['anna', ['привет']],
  ['oleg', []],
])('anna’s unsent message when %s signs in after a restart: %j', async (id, texts) => {
  await openAnnasPhone({ withSnapshot: false });
  const recording = 'file:///documents/offline/outbox-media/voice.m4a';
  disk.set(recording, 'звук');
  await accept(personOf(id));
  await loadOutbox(id);
  // `toMatchObject` also compares the lengths of arrays, so the empty list for Oleg demands an
  // empty outbox.
  expect(outboxItems()).toMatchObject(texts.map((text) => ({ text, state: 'waiting' })));
  expect([disk.has(OUTBOX), disk.has(recording)]).toEqual([id === 'anna', id === 'anna']);
});

test('the first phrase is kept until the sign-in and dropped at the sign-out', async () => {
  offerFirstPhrase('Купи хлеб');
  // The vault is empty, so this probe steps out. That must not drop the phrase, which was offered
  // before anybody had signed in.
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
])('a text waiting for anna’s chat when %s signs in over her session: %j', async (id, text) => {
  await accept(anna);
  offerFirstPhrase('Купи хлеб');
  offerShare({ kind: 'text', text: 'Купи хлеб' });
  await accept(personOf(id));
  // For Oleg, `text && …` is null as well, so neither the phrase nor the share may reach him.
  expect([takeFirstPhrase(), takeShare()]).toEqual([text, text && { kind: 'text', text }]);
});

// A 401 says that the session is already over, so the sign-out counts as done. Without an answer
// nothing is known, so the member and the token stay.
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

describe('on a slow connection, leaving shows no toast about an ended session', () => {
  // The table is built before `beforeEach` has run, so the rows wrap their calls in functions that
  // read `session` later.
  test.each<[string, 'logout' | 'leaveFamily' | 'decideMemberRequest', () => Promise<unknown>]>([
    ['signing out', 'logout', () => session.signOut()],
    ['leaving the family', 'leaveFamily', () => familyActions(session).leaveFamily()],
    ['agreeing to it', 'decideMemberRequest', () => familyActions(session).agreeToLeave('1')],
  ])('%s, whether the answer is late or gets lost', async (_name, request, leave) => {
    // The answer is due after 3000 ms. A doubt at 1000 falls into the wait, and one at 5000 comes
    // 2000 ms after the answer was lost; in both cases the member has left on purpose.
    for (const [isLost, askedAfter] of [
      [false, 1000],
      [true, 1000],
      [true, 5000],
    ] as const) {
      await accept(anna);
      service.me.mockResolvedValue(anna);
      // The service ends the session as soon as the request arrives, and only its answer is slow.
      // That is why `me` is refused before the pause.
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
      // The first two values are compared with themselves only to name the failing round in the
      // message.
      expect([isLost, askedAfter, status()]).toEqual([isLost, askedAfter, 'anonymous']);
    }
    expect(showActionToast).not.toHaveBeenCalled();
  });

  test('but after a failed sign-out, a session that ends later does', async () => {
    await accept(anna);
    service.logout.mockRejectedValue(SILENCE);
    await expect(session.signOut()).rejects.toThrow();
    // This answer proves that the session outlived the failed sign-out. The 401 that follows is
    // therefore news to the member and needs the toast, unlike in the cases above.
    service.me.mockResolvedValue(anna);
    await session.doubt();
    service.me.mockRejectedValue(UNAUTHORIZED);
    await session.doubt();
    expect(showActionToast).toHaveBeenCalledOnce();
  });
});

test('five 401s at once make the app check the session once, and that answer decides', async () => {
  await accept(anna);
  const fiveRefusals = async () => {
    // `mockClear` forgets the calls but keeps the answer, so the number returned below covers this
    // round alone.
    service.me.mockClear();
    for (let list = 0; list < 5; list += 1) void session.doubt();
    await vi.advanceTimersByTimeAsync(5000);
    return [status(), service.me.mock.calls.length];
  };
  service.me.mockResolvedValue(anna);
  expect(await fiveRefusals()).toEqual(['signedIn anna', 1]);
  service.me.mockRejectedValue(SILENCE);
  // The 3 requests are one check with its two retries, not three checks. The 5000 ms cover the
  // 4500 ms that the retries wait.
  expect(await fiveRefusals()).toEqual(['signedIn anna', 3]);
  service.me.mockRejectedValue(UNAUTHORIZED);
  expect(await fiveRefusals()).toEqual(['anonymous', 1]);
  // Nobody is signed in any more, so there is no session left to check.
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
    // This handle outlives the session on purpose: the test writes through it once more after the
    // sign-out, as an unmounting chat does.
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
    // Whose data it is gets decided here, not when the session ended: Anna gets her message and
    // even the late draft back, while Oleg sees neither.
    await accept(personOf(id));
    await loadOutbox(id);
    // An item of another kind becomes `false` and fails the comparison instead of being skipped.
    expect(outboxItems().map((item) => item.kind === 'text' && item.text)).toEqual(sent);
    expect(draftAt('chat', '').get()).toBe(typed);
  },
);

test('signing out deletes the drafts, signing in again as the same member does not', async () => {
  await accept(anna);
  service.logout.mockResolvedValue(null);
  const typing = draftAt('chat', '');
  typing.set('Купи');
  // Signing in again by a link doesn't interrupt the same member's writing.
  await accept(anna);
  expect(draftAt('chat', '').get()).toBe('Купи');
  // Unlike an expiry, a chosen sign-out is final for drafts: the write that follows through the
  // old handle must not bring the text back, not even for Anna.
  await session.signOut();
  // The chat unmounts after that.
  typing.set('Купи хлеб');
  await accept(anna);
  expect(draftAt('chat', '').get()).toBe('');
});

test('a new sign-in is kept when the sign-out before it ends in a 401', async () => {
  await accept(anna);
  // Oleg signs in while Anna's sign-out is still waiting. The 401 that then arrives is about her
  // session, so it must leave his member and token alone.
  service.logout.mockImplementation(async () => {
    await accept(oleg);
    throw UNAUTHORIZED;
  });
  await session.signOut();
  expect([status(), vault.get(TOKEN)]).toEqual(['signedIn oleg', 'token-oleg']);
});

test('a sign-in whose token cannot be stored leaves the previous member signed in', async () => {
  await accept(anna);
  await loadOutbox('anna');
  queueText('anna', { externalId: '1', text: 'привет' });
  // Storing the token is the step that may fail, so it has to succeed before anything of Anna's is
  // removed. Otherwise she would lose her outbox to a sign-in that never happened.
  vi.spyOn(secureStorage, 'setItem').mockRejectedValueOnce(new Error('keystore'));
  await expect(accept(oleg)).rejects.toThrow('keystore');
  expect([status(), outboxItems().length, disk.has(OUTBOX)]).toEqual(['signedIn anna', 1, true]);
});

describe('a new sign-in is not undone by the end of the previous session', () => {
  // The mocks read this variable at each call, so the loop below can change the delay without
  // setting them up again.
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
      // Taken before the spy is in place; reading it inside the mock would make the mock call
      // itself.
      const act = secureStorage[operation] as (...given: string[]) => Promise<never>;
      vi.spyOn(secureStorage, operation).mockImplementation(async (...given: string[]) => {
        // With 3 ms before and 3 ms after the real operation, storage steps of the old and the new
        // session can overlap. A delete begun at 105 ms, for example, would last until 111.
        await pause(3);
        return act(...given).finally(() => pause(3));
      });
    }
    // The answer moves in steps of 1 ms from the moment the old session ends to 59 ms later, so it
    // lands before, during and after Oleg's sign-in.
    for (answerAfter = 0; answerAfter < 60; answerAfter += 1) {
      // On the fake clock Anna signs in at 0, her session begins to end at 100 and Oleg signs in
      // at 110. Advancing by 300 leaves room for the slowest answer, at 159.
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

test('a late 401 for the previous member does not sign out the next one', async () => {
  await accept(anna);
  let refuse = () => {};
  service.me.mockReturnValueOnce(
    new Promise((_resolve, reject) => {
      refuse = () => reject(UNAUTHORIZED);
    }),
  );
  const refreshing = session.refresh().catch(() => {});
  // Lets the request go out while Anna is still signed in; it's her session that the later refusal
  // is about.
  await settle();
  await accept(oleg);
  refuse();
  await refreshing;
  await settle();
  expect([status(), vault.get(TOKEN)]).toEqual(['signedIn oleg', 'token-oleg']);
});

test('an adult’s sign-in clears the join request that a child sent from this phone', async () => {
  await childJoinStore.save('request', 'SEMYA2');
  await accept(anna);
  expect(await childJoinStore.waiting()).toBe(false);
});

test('a join request that is answered after the sign-in is not kept', async () => {
  // The answer is held back until Anna has signed in. Storing it then would leave a child's join
  // request on an adult's phone.
  const answer = Promise.withResolvers<ChildJoinCreated>();
  service.requestChildJoin.mockReturnValue(answer.promise);
  const asked = joining(accept).askToJoin('SEMYA2', 'Соня');
  await accept(anna);
  answer.resolve({ token: 'request', familyName: 'Соколовы', expiresAt: '' });
  await asked;
  expect(await childJoinStore.waiting()).toBe(false);
});

test('joining again after a lost answer sends the same key, but the next person’s is new', async () => {
  const join = (name: string) => joining(accept).joinByCode('SEMYA2', name);
  service.join.mockRejectedValueOnce(SILENCE).mockResolvedValue(anna);
  // The name changes from 'Аня' to 'Анна' between the attempts, yet the key must stay, so it can't
  // depend on the name. A successful join uses it up, and Oleg gets another.
  await expect(join('Аня')).rejects.toThrow();
  await join('Анна');
  // Somebody else joins from the same phone.
  await join('Олег');
  const [lost, retry, other] = service.join.mock.calls.map(([{ requestKey }]) => requestKey);
  expect(retry).toBe(lost);
  expect(other).not.toBe(lost);
});

test('registration sends the entered values, even colour 0, and omits missing ones', async () => {
  service.register.mockResolvedValue(anna);
  const { registerWithEmail } = emailAuth(session, accept);
  await registerWithEmail('a@b.ru', ' пароль ', 'Семья', 'Анна', 'key', 0);
  // The JSON round trip drops properties that are undefined, as a request body would. Colour 0 has
  // to survive it, though a plain truthiness check would take it for missing.
  const sent = JSON.parse(JSON.stringify(service.register.mock.calls[0]?.[0]));
  expect(sent).toMatchObject({ password: ' пароль ', colorKey: 0, consentGranted: true });
  expect(sent).not.toHaveProperty('aliases');
  expect(status()).toBe('signedIn anna');
});

describe('family actions', () => {
  const actions = () => familyActions(session);

  test('a scheduled deletion is shown even if the refetch after it fails', async () => {
    await accept(anna);
    const cancelAt = '2026-04-10T09:00:00.000Z';
    service.deleteFamily.mockResolvedValue({
      scheduled: true,
      cancelAt,
      timezone: 'Europe/Moscow',
    });
    // The refetch can't help from here on: the date must come from the response to the deletion
    // itself, and the null further down from the cancelling.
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
  ])('a saved setting is not overwritten by a stale response to %s', async (_name, ask) => {
    await openAnnasPhone();
    // The start gets no answer, so what the session shows comes from the snapshot and a later
    // response would normally replace it.
    service.me.mockRejectedValue(SILENCE);
    await Promise.all([probe(), vi.advanceTimersByTimeAsync(4500)]);

    let answerLate = () => {};
    // Only the next request is held back. Later ones fall back to the silence set above, so no
    // refetch can repair a setting that the stale answer has overwritten.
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
    // Long enough for a further check to use up its 4500 ms of retries.
    await vi.advanceTimersByTimeAsync(5000);
    expect(session.me()?.member).toMatchObject({ eveningDigest: false, messengerUserId: null });
  });

  test('several changes at once refetch the member only once, after the last', async () => {
    await accept(anna);
    // Invalidating a query refetches it only while somebody observes it, so without this observer
    // no request would be counted.
    const observer = new QueryObserver(client, { ...ME, notifyOnChangeProps: [] });
    const leave = observer.subscribe(() => {});
    await settle();
    // Forgets a request that the subscription itself may have caused.
    service.me.mockClear().mockResolvedValue(anna);
    service.updateSelf.mockImplementation(async (_token, { colorKey = 0 }) => {
      // The colour doubles as the delay, so the three responses arrive after 1, 2 and 3 ms.
      await pause(colorKey);
      return { ...anna.member, colorKey };
    });
    for (const colorKey of [1, 2, 3]) void actions().updateSelf({ colorKey });
    // At 2 ms two changes are done and the third is still running. A refetch now could bring the
    // member without the last change.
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
    'a colour whose response is lost fails only if the service has another: %i',
    async (colorKey, failure) => {
      await accept(anna);
      service.updateSelf.mockRejectedValue(SILENCE);
      service.me.mockResolvedValue({ ...anna, member: { ...anna.member, colorKey } });
      const saving = actions().updateSelf({ colorKey: 7 });
      // A lost response leaves open whether the change was made, so the service's member decides:
      // with colour 7 the promise resolves to undefined, with colour 1 the original error comes
      // through.
      expect(await saving.catch((error) => error)).toBe(failure);
    },
  );

  // The mocks answer null where a result is expected; code that reads a field of the response
  // without a check would throw here.
  test('an empty response counts as success', async () => {
    await accept(anna);
    service.changeMemberRole.mockResolvedValue(null);
    expect(await actions().changeMemberRole('leva', 'CHILD')).toBe('applied');
    service.deleteFamily.mockResolvedValue(null);
    service.me.mockResolvedValue(anna);
    await expect(actions().deleteFamily()).resolves.toBeNull();
    service.updateSelf.mockResolvedValue(null);
    await expect(actions().updateSelf({ colorKey: 7 })).resolves.toBeUndefined();
  });

  test('usage events of the previous member are not sent as the next one’s', async () => {
    await accept(anna);
    // The callback answers false, and then nothing may be sent, even though Anna is signed in and
    // has a token.
    await actions().sendUsageEvents([], () => false);
    expect(service.usageEvents).not.toHaveBeenCalled();
  });
});
