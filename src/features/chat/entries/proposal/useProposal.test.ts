/*
 * Runs `useProposal` on a test phone and checks that a card ends up right although requests are
 * refused, cut off or slow. `propose` gets a card from a phrase, keeps the history updated and
 * opens the hook on it, and `read` picks out what the tests compare. A fault is set with
 * `phone.break` before the action that it should hit, and `until` then waits for the hook to catch
 * up.
 */
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import { useChatHistory } from '@/data/chat/history';
import { listenToChat } from '@/data/chat/liveUpdates';
import { flattenChatPages } from '@/data/chat/pages';
import { openPhone } from '@/data/testing/openPhone';
import { fillFormOf, fillFromDraft } from './fill/fillDraft';
import { type Proposal, useProposal } from './useProposal';

vi.mock('@/data/analytics/product');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/ui/primitives/haptics', () => ({ haptics: {} }));
vi.mock('@/ui/screen/useInFront', () => ({ useInFront: () => ({ current: true }) }));
// Only its hooks and rules: the components need React Native.
vi.mock('../../turn', async () => ({
  ...(await import('@/contracts/rules/isOpen')),
  ...(await import('../../turn/useEntryAction')),
}));

const ACTIONS = '/chat/deliveries/*/action';
const REFUSED = { path: ACTIONS, status: 429, message: 'Слишком часто, подожди минуту' };
/**
 * The action is carried out but its answer never arrives, so only the history can show that it
 * worked.
 */
const LOST = { path: ACTIONS, connection: 'cut', carriedOut: true };
const MONDAY = '2025-03-03T06:00:00.000Z';

/** Waits longer than usual, because the machine may be busy. */
const until = (check: () => void) => vi.waitFor(check, 10_000);

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  phone = await openPhone(MONDAY);
  await phone.habits({ answerDelayMs: 0 });
});
afterEach(() => phone.close());

/** The card that Тамиро creates from a phrase, as the chat shows it. */
async function propose(phrase: string) {
  const card = await phone.talk.ask(phrase);
  if (card.type !== 'card') throw new Error(`«${phrase}» brought no card`);

  // The open app polls the history, which shows the result of a request without an answer.
  onTestFinished(listenToChat({ client: phone.client, memberId: phone.member.id }));
  const open = () =>
    phone.open(() => {
      const { data } = useChatHistory(true);
      const entry = flattenChatPages(data?.pages ?? []).find(({ id }) => id === card.id);
      // Until the history contains the card, the hook gets the one from the answer; after that,
      // the history's current version.
      return useProposal(entry?.kind === 'assistant' && entry.type === 'card' ? entry : card);
    });
  // The same object, so that its `now` stays current.
  return Object.assign(open(), { id: card.id, comeBack: open });
}

/**
 * `asks` is the index of the record that an open question is about. It needs `??`, because 0 is a
 * valid index.
 */
const read = ({ open, card, duplicate, whoQuestion }: Proposal) => ({
  open,
  asks: duplicate?.recordIndex ?? whoQuestion?.recordIndex ?? null,
  left: card.records.map(({ recordIndex }) => recordIndex),
});

type Step = {
  /** Whether Тамиро asks a question before the action is available. */
  isAsked?: boolean;
  request: ChatDeliveryActionRequest;
  after: Partial<ReturnType<typeof read>>;
};

// The last row works through one card with four records: skipping 0 leaves 1, 2 and 3, forcing 1
// leaves 2 and 3, answering for whom 2 is leaves 3, and rejecting that closes the card.
test.each<[string, Step[]]>([
  ['Окулист в пятницу в 16:40', [{ request: { action: 'reject' }, after: { open: false } }]],
  ['Напомни завтра в 11 полить фикус', [{ request: { action: 'reject' }, after: { open: false } }]],
  [
    'Стоматолог завтра в 12; родительское собрание завтра в 13; ёлка для детей в среду в 17; кино для детей в четверг в 18',
    [
      { isAsked: true, request: { action: 'skip', recordIndex: 0 }, after: { left: [1, 2, 3] } },
      {
        isAsked: true,
        request: { action: 'confirm', recordIndex: 1, force: true },
        after: { left: [2, 3] },
      },
      {
        isAsked: true,
        request: { action: 'who', recordIndex: 2, all: true },
        after: { left: [3] },
      },
      { isAsked: true, request: { action: 'reject', recordIndex: 3 }, after: { open: false } },
    ],
  ],
])('«%s»: every action survives a refusal and then a lost response', async (phrase, steps) => {
  const chat = await propose(phrase);

  for (const { isAsked, request, after } of steps) {
    if (isAsked) {
      // Confirming the card should bring a question about the step's record. The step's own action
      // has to wait until this one is no longer pending.
      chat.now.action.run({ action: 'confirm' });
      await until(() => expect(read(chat.now).asks).toBe(request.recordIndex));
      await until(() => expect(chat.now.action.pending).toBe(false));
    }
    // A refusal must leave the card, its question and the remaining records exactly as they are
    // here.
    const stood = read(chat.now);

    await phone.break(REFUSED);
    chat.now.action.run(request);
    await until(() => expect(chat.now.action.error).toBe(REFUSED.message));
    expect(read(chat.now)).toEqual(stood);

    await phone.break(LOST);
    // The same request again: it must reach the step's result and leave no error, although its
    // answer is lost.
    chat.now.action.run(request);
    await until(() => expect(read(chat.now)).toMatchObject(after));
    await until(() => expect(chat.now.action).toMatchObject({ pending: false, error: null }));
  }
});

test('a confirmed card is busy until the history closes it, also after reopening the chat', async () => {
  const chat = await propose('Окулист в пятницу в 16:40');
  // Slows down reading the history, so that there is time to look at the card between the reply
  // and its closing.
  await phone.break({ path: '/chat/messages', method: 'GET', times: null, delayMs: 1000 });
  chat.now.action.run({ action: 'confirm' });
  await until(() => expect(chat.now.replies).toBe(1));
  chat.leave();

  // The reply has come, but the history still shows an open card. The newly mounted hook must know
  // that it is busy, so this can't depend on state that went with the first mount.
  const back = chat.comeBack();
  expect(back.now).toMatchObject({ open: true, action: { pending: true } });
  await until(() => expect(back.now).toMatchObject({ open: false, action: { pending: false } }));
});

test('the form keeps a correction until the card shows it, whatever else changes on the card', async () => {
  const chat = await propose('Окулист в пятницу в 16:40');
  const { card } = chat.now;
  const [record] = card.records;
  if (!record) throw new Error('An empty card');
  const form = fillFormOf(record, card, card.timezone);
  const draft = { ...form.draft, title: 'Офтальмолог' };
  const { fill } = fillFromDraft(draft, record, card, {
    now: new Date(),
    here: card.timezone,
  });
  const save = () => {
    if (fill) chat.now.action.run({ action: 'fill', recordIndex: 0, record: fill });
  };

  chat.now.setForm(form);
  // Unlike `LOST`, this doesn't have the correction carried out, so the form and the error must
  // stay.
  await phone.break({ path: ACTIONS, connection: 'cut' });
  save();
  await until(() => expect(chat.now.action.error).not.toBeNull());
  // Changes the card without the hook. The history's new version lacks the correction, so it must
  // neither close the form nor clear the error.
  await phone.talk.act(chat.id, { action: 'visibility', recordIndex: 0 });
  await until(() => expect(chat.now.card.records[0]?.visibility).toBe('PRIVATE'));
  expect(chat.now).toMatchObject({ form, action: { error: expect.any(String) } });

  // Now the correction is saved and only the answer lost; the new title in the history must be
  // enough to close the form.
  await phone.break(LOST);
  save();
  await until(() => expect(chat.now.card.records[0]?.title).toBe('Офтальмолог'));
  await until(() => expect(chat.now).toMatchObject({ form: null, action: { error: null } }));
});
