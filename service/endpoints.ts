import type { Context, Hono } from 'hono';
import type { z } from 'zod';
import { ru } from 'zod/locales';
import { Refusal } from './refusal';
import type { Service } from './service';
import { readSession, type SignedIn } from './sessions';

type Route = `${'GET' | 'POST' | 'PATCH' | 'DELETE'} /${string}`;

type Format = z.ZodType;
type Formats<Body, Query, Reply> = { body?: Body; query?: Query; reply?: Reply };
type Answer<Entry, Body extends Format, Query extends Format, Reply extends Format> = (
  call: Call<z.output<Body>, z.output<Query>> & Entry,
) => z.input<Reply>;

export type Call<Body = unknown, Query = unknown> = {
  body: Body;
  query: Query;
  /** A part of the path, such as `itemId` of /memory/:itemId. */
  part: (name: string) => string;
  now: Date;
};

const { localeError } = ru();

/** The value as its format gives it, or a refusal with the first thing that is wrong. */
export function check<Value>(format: z.ZodType<Value>, value: unknown): Value {
  const read = format.safeParse(value, { error: localeError });
  if (read.success) return read.data;
  const [issue] = read.error.issues;
  const isOurs = issue && !issue.message.startsWith('Неверный');
  const field = issue?.path.join('.');
  throw new Refusal(
    400,
    isOurs || !field ? (issue?.message ?? 'Запрос не разобрать') : `${issue?.message} (${field})`,
  );
}

export async function readJson(c: Context): Promise<unknown> {
  const text = await c.req.text();
  // No body means an empty one; where fields are needed, their absence is refused.
  if (!text) return {};
  try {
    return JSON.parse(text);
  } catch {
    throw new Refusal(400, 'Тело запроса — не JSON');
  }
}

/**
 * The way endpoints are written down: the request's formats, then what it does. Each runs in
 * one transaction, and its reply is held to the format that the app reads.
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
      const entry = enter(c);
      const body = formats.body && check(formats.body, await readJson(c));
      const query = formats.query && check(formats.query, c.req.query());
      const part = (name: string) => c.req.param(name) ?? '';
      const call = { ...entry, body, query, part, now: service.now() };

      const reply = service.store.transaction(() => answer(call as Parameters<typeof answer>[0]));
      if (reply === undefined) return c.body(null, 204);
      return c.json((formats.reply?.parse(reply) ?? reply) as object);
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
