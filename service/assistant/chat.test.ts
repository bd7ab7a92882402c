/*
 * Runs a real service and talks to it over HTTP as one signed-in member, checking the kinds of
 * replies, the actions on them, and how messages are sent, polled and paged. The service, its chat
 * and its calendar are shared by all the tests and never reset. Order therefore matters: several
 * tests rely on records, purchases or questions left by earlier ones, and running one alone may
 * fail.
 */
import type { z } from 'zod';
import { listEventsResponseSchema, listTasksResponseSchema } from '@/contracts/calendar';
import {
  chatHistoryResponseSchema,
  chatSendResponseSchema,
  chatUpdatesResponseSchema,
} from '@/contracts/chat/requests';
import { listPurchasesResponseSchema } from '@/contracts/lists';
import { startService } from '../startService';
import { createClient } from '../testing/client';
import { type Conversation, conversationOf } from '../testing/conversation';
import { FAMILY } from '../testing/demoOn';

let service: Awaited<ReturnType<typeof startService>>;
let client: ReturnType<typeof createClient>;
let token: string;
let ask: Conversation['ask'];
let act: Conversation['act'];
let history: Conversation['history'];
// The test switches have to be on for the /_test/habits route used below. Answers come without a
// delay, which keeps the many exchanges quick.
beforeAll(async () => {
  service = await startService({ testSwitches: true });
  client = createClient(service.url);
  token = await client.signIn();
  ({ ask, act, history } = conversationOf(client, token));
  await client.send('POST /_test/habits', { body: { answerDelayMs: 0 } });
});
afterAll(() => service.stop());

/**
 * Numbers are padded to 16 digits, as in app-0000000000000001, and never repeat within a run, so a
 * message is only a duplicate where a test sends the same id on purpose.
 */
let keys = 0;
const nextId = () => {
  keys += 1;
  return `app-${String(keys).padStart(16, '0')}`;
};

/**
 * Reads titles from a day ago to 20 days ahead, which covers everything the tests plan for
 * tomorrow. Canceled records may still be listed by the service, so only confirmed ones count.
 */
async function titles<Format extends z.ZodType<{ events: { title: string; status: string }[] }>>(
  format: Format,
) {
  const from = new Date(Date.now() - 86_400_000).toISOString();
  const to = new Date(Date.now() + 20 * 86_400_000).toISOString();
  const { events } = await client.read(format, `GET ${FAMILY}/events?from=${from}&to=${to}`, {
    token,
  });
  return events.filter((event) => event.status === 'CONFIRMED').map((event) => event.title);
}
const planned = () => titles(listEventsResponseSchema);

// The rows form one conversation and can't be reordered freely: «не надо» dismisses the question
// raised by «Запиши окулиста», and «до 31 декабря» answers the one about the exercises. The last
// row goes out of range: 3,000,000,000 hours are about 1.08e16 ms, more than the 8.64e15 that a
// Date can hold, and must still get an ordinary reply.
test.each([
  ['Окулист завтра в 10:15', 'card'],
  ['Запиши окулиста', 'clarification'],
  ['не надо', 'notice'],
  ['Купить молоко 2 л, хлеб и яблоки', 'notice'],
  ['Запомни, что Лёва не ест лук', 'notice'],
  ['Купить —', 'chat_reply'],
  ['Запомни: —', 'chat_reply'],
  ['Тихие часы с 22 до 7', 'notice'],
  ['Что завтра?', 'answer'],
  ['Когда стоматолог?', 'answer'],
  ['Свободно в субботу?', 'answer'],
  ['Перенеси стоматолога на пятницу', 'edit_offer'],
  ['Отмени стоматолога', 'edit_offer'],
  ['Перенеси все на завтра', 'edit_offer'],
  ['Сводка', 'assistant_message'],
  ['Привет', 'chat_reply'],
  ['абракадабра', 'chat_reply'],
  ['По будням в 8 зарядка у Лёвы', 'clarification'],
  ['до 31 декабря', 'card'],
  ['через 3000000000 часов', 'chat_reply'],
])('«%s» is answered by %s', async (text, type) => {
  expect((await ask(text)).type).toBe(type);
});

test('a confirmed card adds its event to the calendar, a rejected one does not', async () => {
  const card = await ask('Выставка кошек завтра в 12');
  expect((await act(card.id, { action: 'confirm' })).result).toBe('confirmed');
  const other = await ask('Выставка собак завтра в 15');
  expect((await act(other.id, { action: 'reject' })).result).toBe('rejected');
  const events = await planned();
  expect(events).toContain('Выставка кошек');
  expect(events).not.toContain('Выставка собак');

  // A duplicate is noticed, and only added if the member insists.
  const again = await ask('Выставка кошек завтра в 13');
  // The first confirmation only reports the similar record, and the card stays open, so the second
  // can name the record by its index and force it.
  const found = await act(again.id, { action: 'confirm' });
  expect(found).toMatchObject({ result: 'duplicate_found', duplicate: { recordIndex: 0 } });
  const insisted = await act(again.id, { action: 'confirm', recordIndex: 0, force: true });
  expect(insisted.result).toBe('confirmed');
});

// Works on the cat exhibitions left by the test before. There are two by now, so the counts are
// compared instead of looking for the title, which would still be found after one is canceled.
test('an applied edit can be undone', async () => {
  const offer = await ask('Отмени выставку кошек');
  if (offer.type !== 'edit_offer') throw new Error(offer.type);
  const eventId = offer.payload.candidates[0]?.eventId;
  const before = (await planned()).length;
  await act(offer.id, { action: 'edit_apply', eventId, scope: 'one' });
  expect(await planned()).toHaveLength(before - 1);
  expect((await act(offer.id, { action: 'edit_undo' })).result).toBe('undone');
  expect(await planned()).toHaveLength(before);
});

test('a record saved without confirmation can be undone only until somebody edits it', async () => {
  const remind = async (text: string) => {
    const card = await ask(text);
    const { tasks } = await client.read(listTasksResponseSchema, `GET ${FAMILY}/tasks`, { token });
    // The title is the end of the phrase with a capital letter: «Полить фикус» in lower case
    // closes «Напомни завтра в 11 полить фикус». That is how the id of the new task is found.
    return { card, taskId: tasks.find((task) => text.endsWith(task.title.toLowerCase()))?.id };
  };
  const plants = await remind('Напомни завтра в 11 полить фикус');
  expect((await act(plants.card.id, { action: 'reject' })).result).toBe('rejected');
  const call = await remind('Напомни завтра в 10 позвонить бабушке');
  const body = { title: 'Позвонить бабушке и деду' };
  // The edit comes from outside the chat. After it, rejecting the card must report that it is too
  // late and leave the record in place, which the last request confirms.
  await client.send(`PATCH ${FAMILY}/events/${call.taskId}`, { token, body });
  expect((await act(call.card.id, { action: 'reject' })).result).toBe('expired');
  expect((await client.send(`GET ${FAMILY}/events/${call.taskId}`, { token })).status).toBe(200);
});

test('undoing added purchases keeps those that were already on the list', async () => {
  const list = async () => {
    const reply = await client.read(listPurchasesResponseSchema, `GET ${FAMILY}/purchases`, {
      token,
    });
    return reply.purchases.map((purchase) => purchase.title);
  };
  // Bread is on the list already, from the milk, bread and apples in the table above, and only
  // cinnamon is new. Undoing must remove just what this message added.
  const notice = await ask('Купить хлеб и корицу');
  expect(await list()).toContain('Корицу');
  expect((await act(notice.id, { action: 'undo' })).result).toBe('undone');
  expect(await list()).not.toContain('Корицу');
  expect(await list()).toContain('Хлеб');
});

test('a message sent twice is refused or reported as a duplicate', async () => {
  const body = { externalId: nextId(), text: 'Спасибо' };
  const first = await client.send('POST /chat/messages', { token, body });
  // By default the service refuses a repeated externalId with 409. The switch below makes it
  // answer instead with the id of the first message, as a client that retries after a lost
  // response would need.
  expect((await client.send('POST /chat/messages', { token, body })).status).toBe(409);
  await client.send('POST /_test/habits', { body: { repeatedMessage: 'answer' } });
  const again = await client.send('POST /chat/messages', { token, body });
  expect(again.body).toMatchObject({ messageId: first.body.messageId, duplicate: true });
});

test('a voice message without words is answered with a notice', async () => {
  const form = new FormData();
  form.set('payload', JSON.stringify({ externalId: nextId(), kind: 'voice', durationSec: 3 }));
  form.set('media', new File(['sound'], 'voice.m4a', { type: 'audio/mp4' }));
  const headers = { Authorization: `Bearer ${token}` };
  // A voice message goes as a multipart form, so fetch is called directly. It sets the content
  // type with its boundary itself, and only the authorization is given here.
  const sent = await fetch(`${service.url}/chat/messages`, { method: 'POST', headers, body: form });
  const { messageId } = chatSendResponseSchema.parse(await sent.json());
  // The response to sending carries no reply, so the history is read until the notice stands right
  // after the message.
  await vi.waitFor(async () => {
    const entries = await history();
    const at = entries.findIndex((entry) => entry.id === messageId);
    expect(entries[at + 1]).toMatchObject({ type: 'notice', payload: { reason: 'voice_empty' } });
  });
});

test('a long poll responds when the chat changes, or after its timeout', async () => {
  const poll = (query: string) =>
    client.read(chatUpdatesResponseSchema, `GET /chat/updates?${query}`, { token });
  const began = Date.now();
  const quiet = await poll('waitMs=300');
  expect(quiet.changed).toBe(false);
  // The 10 ms of slack allow for timers and clocks that don't agree to the millisecond.
  expect(Date.now() - began).toBeGreaterThanOrEqual(290);

  // This poll is deliberately not awaited yet: it has to be waiting when the message arrives.
  // Awaiting it here would just run into the five-second timeout.
  const held = poll(`waitMs=5000&since=${quiet.cursor}`);
  await ask('Спасибо');
  const news = await held;
  expect(news.changed).toBe(true);
  // Changes from before the poll are reported at once.
  expect((await poll(`waitMs=5000&since=${quiet.cursor}`)).changed).toBe(true);
});

test('paging back through the history leaves no gaps', async () => {
  const seen: string[] = [];
  // The empty string asks for the newest page without a cursor, and null ends the loop.
  let cursor: string | null = '';
  while (cursor !== null) {
    const query: string = cursor && `&cursor=${cursor}`;
    const route = `GET /chat/messages?limit=7${query}`;
    const page = await client.read(chatHistoryResponseSchema, route, { token });
    // Pages go from newest to oldest, while entries within a page are in order of time, so each
    // page is put in front of those already seen.
    seen.unshift(...page.entries.map((entry) => entry.id));
    cursor = page.nextCursor;
  }
  // The comparison needs the whole chat to fit into one page of 100 entries, which limits how much
  // the tests above may say.
  const whole = await client.read(chatHistoryResponseSchema, 'GET /chat/messages?limit=100', {
    token,
  });
  expect(seen).toEqual(whole.entries.map((entry) => entry.id));
});
