/*
 * Follows a first phrase from the outbox through the chat to its final state, with the outbox
 * sender, the chat listener and the hook running side by side. The tests give a phrase and then
 * poll the shared store, since its state moves only as answers and refetches arrive.
 */
import { listenToChat } from '../chat/liveUpdates';
import { sendWaitingMessages } from '../chat/sendWaitingMessages';
import { outboxItems, removeOutboxItem } from '../offline/outbox';
import { disk } from '../platform/__mocks__/fileSystem';
import { offerFirstPhrase } from '../stores/firstPhrase';
import { openPhone } from '../testing/openPhone';
import { type GivenPhrase, giveFirstPhrase, givenPhrase, useGivenPhrase } from './given';
import { useFiling } from './useFiling';

vi.mock('../analytics/product');
vi.mock('../analytics/usage');
vi.mock('../session/SessionProvider');

const ACTIONS = '/chat/deliveries/*/action';
const SEND = { path: '/chat/messages', method: 'POST' };
const MONDAY = '2025-03-03T06:00:00.000Z';
const until = (check: () => void) => vi.waitFor(check, 15_000);

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  // The phrase is also kept in a file, which must not carry over into the next test.
  disk.clear();
  phone = await openPhone(MONDAY);
  await phone.habits({ answerDelayMs: 0 });
});
afterEach(() => phone.close());

/** As the app does it from «Семья готова» on. */
function give(text: string) {
  const { client, member } = phone;
  offerFirstPhrase(text);
  giveFirstPhrase(member.id);
  const timezone = member.timezone ?? 'Europe/Moscow';
  onTestFinished(sendWaitingMessages({ client, memberId: member.id, timezone }));
  onTestFinished(listenToChat({ client, memberId: member.id }));
  const first = givenPhrase();
  if (!first) throw new Error('Not given');
  // The store turns null once the phrase is over, but the hook still needs a phrase, so the first
  // one is passed on. Its moves have no effect by then, because `moveGivenPhrase` ignores an empty
  // store.
  phone.open(() => useFiling(useGivenPhrase() ?? first));
}

const planned = async (title: string) => {
  const week = `from=${MONDAY}&to=2025-03-10T00:00:00.000Z`;
  const { events } = await phone.talk.call(`GET /calendar/families/demo-family/events?${week}`);
  return events.filter((event: { title: string }) => event.title === title).length;
};

// With `carriedOut`, the request takes effect and only its answer is lost, so a blind repeat could
// file the phrase twice. Without it, nothing has happened yet and the confirmation must be tried
// again. Hence the count of exactly one event at the end.
test.each([
  ['the answer to the message', { ...SEND, status: 502, carriedOut: true }],
  ['the answer to «Добавить»', { path: ACTIONS, connection: 'cut', carriedOut: true }],
  ['«Добавить» itself', { path: ACTIONS, status: 503 }],
  ['nothing', null],
])('the first phrase is filed once when this gets lost: %s', async (_name, fault) => {
  if (fault) await phone.break(fault);
  give('Окулист в пятницу в 16:40');
  await until(() => expect(givenPhrase()?.state).toBe('filed'));
  expect(await planned('Окулист')).toBe(1);
});

// "asks" has several sources: an open clarification in the chat, or a confirmation that ends in
// `duplicate_found` or `participants_asked`.
test.each<[string, GivenPhrase['state'] | undefined]>([
  ['Купить торт', 'filed'],
  ['Забрать детей в среду в 19', 'asks'],
  ['Встреча с классным в пятницу', 'asks'],
  ['Прививка собаке', 'answered'],
])('the phrase «%s» ends in the state "%s"', async (text, state) => {
  give(text);
  await until(() => expect(givenPhrase()?.state).toBe(state));
});

// A clarification that is no longer open gives the fate null. Even the fate "filed" would remove
// the phrase here, because its state was "asks".
test('the question about the phrase disappears once it is answered in the chat', async () => {
  give('Встреча с классным в пятницу');
  await until(() => expect(givenPhrase()?.state).toBe('asks'));
  await phone.talk.ask('в 15:00');
  await until(() => expect(givenPhrase()).toBeNull());
});

// The refused item stays in the outbox, which gives "asks". Once it is removed, neither outbox nor
// chat knows the text, and as the state isn't "sent" any more, the phrase is over.
test('a refused phrase needs attention until its message is deleted in the chat', async () => {
  await phone.break({ ...SEND, status: 400, message: 'Так нельзя' });
  give('Купить торт');
  await until(() => expect(givenPhrase()?.state).toBe('asks'));
  const [refused] = outboxItems();
  if (refused) removeOutboxItem(refused);
  await until(() => expect(givenPhrase()).toBeNull());
});
