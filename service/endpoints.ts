import type { Context, Hono } from 'hono';
import type { z } from 'zod';
import { readSession, type SignedIn } from './members/sessions';
import { Refusal } from './store/refusal';
import { refusedFormat } from './store/refusedFormat';
import type { Service } from './store/service';

type Route = `${'GET' | 'POST' | 'PATCH' | 'DELETE'} /${string}`;

type Format = z.ZodType;
type Formats<Body, Query, Reply> = { body?: Body; query?: Query; reply?: Reply };
type Answer<Entry, Body extends Format, Query extends Format, Reply extends Format> = (
  call: Call<z.output<Body>, z.output<Query>> & Entry,
) => z.input<Reply>;

export type Call<Body = unknown, Query = unknown> = {
  body: Body;
  query: Query;
  /** A path parameter, such as `itemId` of /memory/:itemId. */
  part: (name: string) => string;
  now: Date;
};

/** The parsed value. Refuses the request with the first validation error. */
export function check<Value>(format: z.ZodType<Value>, value: unknown): Value {
  const read = format.safeParse(value, { error: refusedFormat });
  if (read.success) return read.data;
  throw new Refusal(400, read.error.issues[0]?.message ?? 'Запрос не подходит');
}

export function readJson(text: string): unknown {
  // No body counts as an empty one: its schema refuses missing fields.
  if (!text) return {};
  try {
    return JSON.parse(text);
  } catch {
    throw new Refusal(400, 'Тело запроса — не JSON');
  }
}

/**
 * How endpoints are declared: the schemas of the request and reply, then a handler. Each handler
 * runs in one transaction, and its reply is parsed with the schema that the app uses.
 */
export function endpoints(service: Service, app: Hono) {
  function add<
    Entry extends object,
    Body extends Format,
    Query extends Format,
    Reply extends Format,
  >(
    enter: (c: Context) => Entry,
    route: Route,
    formats: Formats<Body, Query, Reply>,
    answer: Answer<Entry, Body, Query, Reply>,
  ) {
    const [method = '', path = ''] = route.split(' ');
    app.on(method, path, async (c) => {
      // The body comes first: other requests are handled while it arrives, so anything read before
      // could be stale.
      const text = await c.req.text();
      const reply = service.store.transaction(() => {
        const entry = enter(c);
        const body = formats.body && check(formats.body, readJson(text));
        const query = formats.query && check(formats.query, c.req.query());
        const part = (name: string) => c.req.param(name) ?? '';
        const call = { ...entry, body, query, part, now: service.now() };
        const given = answer(call as Parameters<typeof answer>[0]);
        return formats.reply ? formats.reply.parse(given) : given;
      });
      return reply === undefined ? c.body(null, 204) : c.json(reply as object);
    });
  }

  return {
    /** For anyone, signed in or not. */
    open: <Body extends Format, Query extends Format, Reply extends Format>(
      route: Route,
      formats: Formats<Body, Query, Reply>,
      answer: Answer<object, Body, Query, Reply>,
    ) => add(() => ({}), route, formats, answer),

    /** For a signed-in member, `me`. */
    member: <Body extends Format, Query extends Format, Reply extends Format>(
      route: Route,
      formats: Formats<Body, Query, Reply>,
      answer: Answer<SignedIn, Body, Query, Reply>,
    ) => add((c) => readSession(service, c.req.header('Authorization')), route, formats, answer),
  };
}

export type Endpoints = ReturnType<typeof endpoints>;
