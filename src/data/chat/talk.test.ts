/*
 * Runs the chat's sending, history and live updates on a simulated phone and checks what ends up
 * in the history, the outbox and `justSent`. Each test starts with an emptied disk and outbox and
 * a newly opened phone. Faults are set with `phone.break` before the request they are meant for,
 * and results are awaited through the query cache or the stores, because sending and refetching
 * finish at different times.
 */
import { type InfiniteData, QueryObserver, type QueryObserverOptions } from '@tanstack/react-query';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';
import { api } from '../api';
import { refreshKinds } from '../cache/familyData';
import { CHAT_HISTORY_KEY, PURCHASES_KEY } from '../cache/keys';
import { chatHistoryKey } from '../cache/kinds';
import { refreshScreen } from '../cache/onScreen';
import { noteServerReached } from '../offline/connectivity';
import { clearOutbox, outboxItems } from '../offline/outbox';
import { disk } from '../platform/__mocks__/fileSystem';
import { usePurchases } from '../records/purchases';
import { session } from '../session/__mocks__/SessionProvider';
import { openPhone } from '../testing/openPhone';
import { useChatHistory } from './history';
import { justSent } from './justSent';
import { listenToChat } from './liveUpdates';
import { flattenChatPages } from './pages';
import { useSendChatMessage } from './send';
import { sendWaitingMessages } from './sendWaitingMessages';

vi.mock('../analytics/product');
vi.mock('../session/SessionProvider');

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  // The disk and the outbox are module state that outlives a test, so both are emptied before the
  // next phone opens.
  disk.clear();
  clearOutbox();
  phone = await openPhone();
  // Late enough for the app to be polling for the reply.
  await phone.habits({ answerDelayMs: 100 });
});
afterEach(() => phone.close());

/**
 * Pads the number to 16 digits: 7 becomes `app-` followed by fifteen zeros and a 7. Equal numbers
 * give equal ids.
 */
const messageId = (n: number) => `app-${String(n).padStart(16, '0')}`;

async function ownMessages() {
  // Refetches, so the answer comes from the service and not from what the cache holds. The
  // assistant's entries are left out.
  const { data } = await phone.use(() => useChatHistory(true)).refetch();
  return flattenChatPages(data?.pages ?? []).flatMap((entry) =>
    entry.kind === 'user' ? [entry.text] : [],
  );
}

test.each([
  ['never arrived', false],
  ['arrived, its answer didn’t', true],
])('a message that %s is delivered once, before its correction', async (_name, carriedOut) => {
  const before = await ownMessages();
  const { mutateAsync: send } = phone.use(useSendChatMessage);
  await phone.break({
    path: '/chat/messages',
    method: 'POST',
    connection: 'drop',
    delayMs: 50,
    carriedOut,
  });

  const texts = ['Стоматолог завтра в 10', 'Нет, в 11'];
  // Both sends start without waiting for each other, so the correction is sent while the first
  // message is still unanswered. It must be queued behind it, not overtake it.
  const sent = texts.map((text, n) => send({ externalId: messageId(n), text }));
  expect(await Promise.all(sent)).toMatchObject([{ queued: true }, { queued: true }]);

  const { client, member } = phone;
  const stop = sendWaitingMessages({ client, memberId: member.id, timezone: 'Europe/Moscow' });
  noteServerReached();
  await vi.waitFor(() =>
    expect(outboxItems()).toMatchObject([{ state: 'sent' }, { state: 'sent' }]),
  );
  // Exact equality catches a swapped order as well as a duplicate. A duplicate is the risk when
  // the service has already carried out the first request.
  expect(await ownMessages()).toEqual([...before, ...texts]);
  // The chat shows them now, so the outbox has to drop them. Otherwise they would appear twice.
  expect(outboxItems()).toEqual([]);
  stop();
});

test('a purchase that the assistant adds appears in the open list', async () => {
  const { client, member } = phone;
  await phone.use(usePurchases).refetch();
  // The list must have been fetched once, or the cache would hold no query whose options can be
  // borrowed. The plain observer then keeps that query active: React Query refetches active
  // queries when they are invalidated, but only marks the others as stale.
  const [list] = client.getQueryCache().findAll({ queryKey: [PURCHASES_KEY] });
  const leaveLists = new QueryObserver(client, list?.options as QueryObserverOptions).subscribe(
    () => {},
  );
  const titles = () => phone.use(usePurchases).data?.map(({ title }) => title.toLowerCase());
  expect(titles()).not.toContain('соль');

  const stop = listenToChat({ client, memberId: member.id, ...session });
  await phone.use(useSendChatMessage).mutateAsync({ externalId: messageId(1), text: 'Купи соль' });
  await vi.waitFor(() => expect(titles()).toContain('соль'));
  stop();
  leaveLists();
});

// The last column says whether the message is still listed right after its send has settled. After
// a success or a 409 it stays until the history is loaded again; after a 500 or a dropped
// connection it goes at once.
test.each([
  ['taken', undefined, true],
  ['known already', { status: 409 }, true],
  ['refused', { status: 500 }, false],
  ['queued', { connection: 'drop' }, false],
])(
  'a message that is %s stays in `justSent` until it is shown elsewhere',
  async (_name, fault, staysForHistory) => {
    await ownMessages();
    const externalId = messageId(7);
    const isListed = () => justSent.get().some((item) => item.externalId === externalId);
    if (fault) await phone.break({ path: '/chat/messages', method: 'POST', ...fault });

    const { mutateAsync: send } = phone.use(useSendChatMessage);
    // The refusal becomes null, so the 500 case reaches the checks below instead of failing the
    // test.
    const sending = send({ externalId, text: 'Привет' }).catch(() => null);
    // One turn of the event loop lets the send get going. The message must be listed before the
    // send is awaited.
    await new Promise(setImmediate);
    expect(isListed()).toBe(true);
    await sending;
    expect(isListed()).toBe(staysForHistory);
    await ownMessages();
    await vi.waitFor(() => expect(isListed()).toBe(false));
  },
);

test('a message sent during the first load of the chat makes the chat refetch', async () => {
  const { client, member } = phone;
  const firstLoad = Promise.withResolvers<string[]>();
  // The first load hangs until it is resolved below with an empty chat, and later loads contain
  // the message. Without a refetch after the send, the data would stay empty and the wait would
  // time out.
  const queryFn = vi.fn().mockReturnValueOnce(firstLoad.promise).mockResolvedValue(['Привет']);
  const chat = new QueryObserver(client, { queryKey: chatHistoryKey(member.id), queryFn });
  const leave = chat.subscribe(() => {});

  await phone.use(useSendChatMessage).mutateAsync({ externalId: messageId(8), text: 'Привет' });
  firstLoad.resolve([]);
  await vi.waitFor(() => expect(chat.getCurrentResult().data).toEqual(['Привет']));
  leave();
});

test('a newer refetch of the chat aborts the request of the previous one', async () => {
  const { client, member, open } = phone;
  open(() => useChatHistory(true));
  const queryKey = chatHistoryKey(member.id);
  await vi.waitFor(() => expect(client.getQueryData(queryKey)).toBeDefined());

  const asked = vi.spyOn(globalThis, 'fetch');
  onTestFinished(() => asked.mockRestore());
  // Both requests are slow, so the first is still under way when the second invalidation comes.
  await phone.break({ path: '/chat/messages', delayMs: 200, times: 2 });
  asked.mockClear();
  // Not awaited, because the next invalidation has to interrupt it. The wait below makes sure that
  // its request has really gone out, or there would be nothing to abort.
  void client.invalidateQueries({ queryKey });
  await vi.waitFor(() => expect(asked).toHaveBeenCalledTimes(1));
  await client.invalidateQueries({ queryKey });
  expect(asked.mock.calls.map(([, init]) => init?.signal?.aborted)).toEqual([true, false]);
});

test('a change of an old entry that a failed refetch has missed is shown after the next one', async () => {
  const { client, member, open, giveChat } = phone;
  await giveChat({ history: 130 });
  const chat = open(() => useChatHistory(true));
  await vi.waitFor(() => expect(chat.now.data).toBeDefined());
  const { data } = await chat.now.fetchNextPage();
  // Flattened pages run from the oldest entry to the newest, so this finds the oldest loaded
  // message of the user, which a refetch of the newest page alone would not bring.
  const old = flattenChatPages(data?.pages ?? []).find(({ kind }) => kind === 'user');
  await giveChat({ entries: [{ ...old, text: 'Нет, в 11' }] });

  await phone.break({ path: '/chat/messages', method: 'GET', status: 503 });
  await refreshKinds(client, [CHAT_HISTORY_KEY]);
  // Meanwhile she scrolls on.
  await chat.now.fetchNextPage();
  // A page loaded successfully clears the invalidated mark that React Query had set, although the
  // older pages are still outdated. This refresh has to reload them all the same.
  refreshScreen(client, () => true);
  await vi.waitFor(() => expect(client.isFetching()).toBe(0));
  const stored = client.getQueryData<InfiniteData<ChatHistoryResponse>>(chatHistoryKey(member.id));
  const now = flattenChatPages(stored?.pages ?? []).find(({ id }) => id === old?.id);
  expect(now).toEqual({ ...old, text: 'Нет, в 11' });
});

test('in a chat that is scrolled far back, a timed refetch loads only the newest page', async () => {
  const { client, member, open, giveChat, talk } = phone;
  const queryKey = chatHistoryKey(member.id);
  const loaded = () =>
    client.getQueryData<InfiniteData<ChatHistoryResponse>>(queryKey)?.pages ?? [];
  const ids = () => flattenChatPages(loaded()).map(({ id }) => id);
  await giveChat({ history: 100 });
  const chat = open(() => useChatHistory(true));
  await vi.waitFor(() => expect(loaded()).toHaveLength(1));
  while (loaded().at(-1)?.nextCursor) await chat.now.fetchNextPage();
  const before = ids();
  const pages = loaded().length;
  // With several pages loaded, a refetch of the newest page can be told from a refetch of the
  // whole chat by the number of calls.
  expect(pages).toBeGreaterThan(2);

  const message = { externalId: messageId(9), text: 'С другого телефона' };
  // Sent directly to the service and not through the hook, so this phone learns of the message
  // only by refetching.
  const { messageId: news } = await talk.call('POST /chat/messages', message);
  const asked = vi.spyOn(api, 'chatHistory');
  onTestFinished(() => asked.mockRestore());
  for (const times of [1, 2]) {
    refreshScreen(client, () => true);
    await vi.waitFor(() => expect(client.isFetching()).toBe(0));
    expect(asked).toHaveBeenCalledTimes(times);
  }
  // The cut leaves out whatever follows the new message, such as a reply. All older entries must
  // still be there, in the same order and without gaps.
  expect(ids().slice(0, before.length + 1)).toEqual([...before, news]);

  // A change may concern any entry.
  await refreshKinds(client, [CHAT_HISTORY_KEY]);
  // The two timed refetches made one call each, and this one makes one per loaded page: with four
  // pages, six calls in total.
  expect(asked).toHaveBeenCalledTimes(2 + pages);
});
