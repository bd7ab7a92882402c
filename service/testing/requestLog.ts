import type { HonoRequest, MiddlewareHandler } from 'hono';
import { pathMatches } from './faults';

export type LoggedRequest = {
  at: string;
  method: string;
  path: string;
  query: Record<string, string | undefined>;
  headers: Record<string, string>;
  /** The body as it was sent, with JSON parsed. Of a file, only the name, type and size. */
  body: unknown;
  /** Null if there is no response yet, or none at all. */
  status: number | null;
};

const readText = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return text || null;
  }
};

async function readBody(request: HonoRequest): Promise<unknown> {
  if (!request.header('Content-Type')?.startsWith('multipart/')) {
    return readText(await request.text());
  }
  // An incomplete form is refused by the endpoint, not here.
  const form = await request.formData().catch(() => null);
  if (!form) return null;
  const parts = [...form].map(([name, part]) => [
    name,
    typeof part === 'string'
      ? readText(part)
      : { name: part.name, type: part.type, size: part.size },
  ]);
  return Object.fromEntries(parts);
}

/** Enough for a long scenario. Older requests are dropped. */
const KEPT = 2000;

export function createRequestLog() {
  let requests: LoggedRequest[] = [];

  const note: MiddlewareHandler = async (c, next) => {
    const logged: LoggedRequest = {
      at: new Date().toISOString(),
      method: c.req.method,
      path: c.req.path,
      query: c.req.query(),
      headers: c.req.header(),
      body: null,
      status: null,
    };
    requests = [...requests.slice(1 - KEPT), logged];
    if (c.req.method !== 'GET') logged.body = await readBody(c.req);
    await next();
    logged.status = c.res.status;
  };

  return {
    note,
    list: (path?: string, method?: string) =>
      requests.filter(
        (one) => (!path || pathMatches(path, one.path)) && (!method || one.method === method),
      ),
    clear: () => {
      requests = [];
    },
  };
}
