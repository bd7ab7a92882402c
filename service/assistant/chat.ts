/*
 * Registers the chat's HTTP routes: sending a message, paging through history, waiting for news,
 * and acting on the assistant's replies. Sending and the long poll sit directly on the Hono app
 * and read the session themselves, while the other routes go through `member`, which hands them
 * `me`. A new message is stored and then passed to `hear` in the same transaction. The long poll
 * sleeps on `chatBell`, under an event named by the member's id, and `newsSince` decides whether a
 * ring counts as news.
 */
import { once } from 'node:events';
import type { Context, Hono } from 'hono';
import { adapterDeliveryActionResponseSchema } from '@/contracts/chat/actionReply';
import { chatDeliveryActionRequestSchema } from '@/contracts/chat/deliveryActions';
import {
  type ChatSendMediaRequest,
  type ChatSendRequest,
  chatDeliveriesShownRequestSchema,
  chatDeliveriesShownResponseSchema,
  chatHistoryQuerySchema,
  chatHistoryResponseSchema,
  chatSendMediaRequestSchema,
  chatSendRequestSchema,
  chatSendResponseSchema,
  chatUpdatesQuerySchema,
} from '@/contracts/chat/requests';
import {
  assistantFeedbackResponseSchema,
  chatAssistantFeedbackRequestSchema,
} from '@/contracts/feedback';
import { needsDecision } from '@/contracts/rules/needsDecision';
import { check, type Endpoints, readJson } from '../endpoints';
import { readSession } from '../members/sessions';
import { addMessage, newsSince, putEntry } from '../messages/chatBook';
import { Refusal } from '../store/refusal';
import type { ChatRow, MemberRow } from '../store/rows';
import type { Service } from '../store/service';
import { act } from './buttons/act';
import { hear } from './hear';

type Message = ChatSendRequest | ChatSendMediaRequest;

/** A text arrives as JSON, a recording or photo as a form with the file and its caption. */
async function readParts(c: Context): Promise<() => Message> {
  // The body has to be awaited here because the transaction callback in the route is synchronous.
  // The schema check is handed back as a function, so it runs in there, after the session has been
  // read.
  if (!c.req.header('Content-Type')?.startsWith('multipart/')) {
    const text = await c.req.text();
    return () => check(chatSendRequestSchema, readJson(text));
  }
  const { payload, media } = await c.req.parseBody().catch(() => {
    throw new Refusal(400, 'Файл не дошёл');
  });
  return () => {
    // A form field without a file comes as a string or not at all, so the `instanceof` test covers
    // both. An empty file is refused as well.
    if (!(media instanceof File) || media.size === 0) throw new Refusal(400, 'Файл не дошёл');
    return check(chatSendMediaRequestSchema, readJson(String(payload)));
  };
}

function receive(service: Service, me: MemberRow, message: Message) {
  const { store, habits } = service;
  // The id comes from the sender, so it identifies a message only together with its member. The
  // same id from someone else is not a repeat.
  const [same] = store.chat
    .where('externalId', message.externalId)
    .filter((row) => row.memberId === me.id);
  if (same) {
    if (habits.repeatedMessage === 'refuse') throw new Refusal(409, 'Это сообщение уже пришло');
    // A resend gets the id of the first row and never reaches `hear`, so the assistant doesn't
    // answer it twice.
    return { messageId: same.id, duplicate: true };
  }

  const { externalId, text = '' } = message;
  // For a plain text this is `false`, and spreading `false` below adds nothing.
  const media = 'kind' in message && {
    inputType: message.kind,
    ...(message.kind === 'voice' && { durationSec: message.durationSec }),
  };
  const row = addMessage(service, me, { text, ...media }, externalId);
  return { messageId: row.id, duplicate: false, ...hear(service, me, row) };
}

/** Pages run back in time. The cursor is the oldest entry of the previous page. */
function page(rows: ChatRow[], cursor: string | undefined, limit: number) {
  // `end` is exclusive, so the cursor's own entry isn't sent twice. With 50 rows and a limit of
  // 20, the first page is rows 30 to 49 and the cursor is row 30. The next page is 10 to 29, the
  // last 0 to 9 with a null cursor.
  const end = cursor ? rows.findIndex((row) => row.id === cursor) : rows.length;
  if (end < 0) throw new Refusal(400, 'Эту страницу истории уже не найти');
  const start = Math.max(0, end - limit);
  // `waiting` looks through all the rows, not just this page, so a decision still due on an older
  // page is listed too.
  return {
    entries: rows.slice(start, end).map((row) => row.entry),
    nextCursor: start > 0 ? (rows[start]?.id ?? null) : null,
    waiting: rows.filter(({ entry }) => needsDecision(entry)).map(({ id }) => id),
  };
}

export function chatEndpoints(service: Service, { member }: Endpoints, app: Hono) {
  const { store, chatBell } = service;

  app.post('/chat/messages', async (c) => {
    const message = await readParts(c);
    const reply = store.transaction(() => {
      // Read after the upload: during a long one the session may have ended.
      const { me } = readSession(service, c.req.header('Authorization'));
      return chatSendResponseSchema.parse(receive(service, me, message()));
    });
    return c.json(reply);
  });

  member(
    'GET /chat/messages',
    { query: chatHistoryQuerySchema, reply: chatHistoryResponseSchema },
    ({ me, query: { cursor, limit } }) => page(store.chat.where('memberId', me.id), cursor, limit),
  );

  // A long poll, held open until there is news. An early response would make the app poll without a
  // pause.
  app.get('/chat/updates', async (c) => {
    const authorization = c.req.header('Authorization');
    const { me } = readSession(service, authorization);
    // Without a cursor, only what happens from now on is news.
    const { since = service.stamp(), waitMs } = check(chatUpdatesQuerySchema, c.req.query());
    // The wait ends when the time is up, the client leaves or the service closes.
    const patience = AbortSignal.any([
      AbortSignal.timeout(waitMs),
      c.req.raw.signal,
      service.closing.signal,
    ]);
    // Looked up before the first wait, so news that came between two polls is returned at once.
    let news = newsSince(service, me.id, since);
    while (!news && !patience.aborted) {
      // `once` rejects when the signal aborts. Swallowing that lets a timeout end the loop
      // normally, with `changed: false`. Nothing is awaited between the lookup and this listener,
      // so no ring can slip in between.
      await once(chatBell, me.id, { signal: patience }).catch(() => undefined);
      if (service.closing.signal.aborted) return c.body(null, 503);
      // The session may have ended meanwhile.
      readSession(service, authorization);
      news = newsSince(service, me.id, since);
    }
    return c.json({ changed: news !== undefined, cursor: news ?? service.stamp() });
  });

  const delivery = (me: MemberRow, id: string) => {
    const row = store.chat.get(id);
    // A missing row, another member's row and the member's own message all get the same 404.
    if (row?.memberId !== me.id || row.entry.kind !== 'assistant') {
      throw new Refusal(404, 'Этого ответа в чате уже нет');
    }
    return { ...row, entry: row.entry };
  };

  member(
    'POST /chat/deliveries/shown',
    { body: chatDeliveriesShownRequestSchema, reply: chatDeliveriesShownResponseSchema },
    ({ me, body }) => {
      // Ids that are unknown, belong to someone else or are no longer pending are skipped without
      // an error, so the app may report the same ids again.
      const pending = body.ids
        .map((id) => store.chat.get(id))
        .filter((row) => row?.memberId === me.id && row.entry.status === 'PENDING');
      // Stored without waking long polls, because the app itself has just shown them.
      for (const row of pending) {
        if (row?.entry.kind === 'assistant') {
          store.chat.put({ ...row, entry: { ...row.entry, status: 'SHOWN' } });
        }
      }
      return { shown: pending.length };
    },
  );

  member(
    'POST /chat/deliveries/:deliveryId/action',
    { body: chatDeliveryActionRequestSchema, reply: adapterDeliveryActionResponseSchema },
    ({ me, body, part }) => act(service, me, delivery(me, part('deliveryId')), body),
  );

  member(
    'POST /chat/deliveries/:deliveryId/feedback',
    { body: chatAssistantFeedbackRequestSchema, reply: assistantFeedbackResponseSchema },
    ({ me, body: { category, note = null }, part, now }) => {
      const row = delivery(me, part('deliveryId'));
      const createdAt = now.toISOString();
      const feedback = [{ category, note, createdAt }];
      // The entry, which history returns, only learns that feedback was given. The feedback itself
      // goes into the memo, where it replaces any earlier one and leaves the other memo fields
      // alone.
      putEntry(service, {
        ...row,
        entry: { ...row.entry, feedbackGiven: true },
        memo: { ...row.memo, feedback },
      });
      return { recorded: true };
    },
  );
}
