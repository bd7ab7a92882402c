import { setTimeout as sleep } from 'node:timers/promises';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context, MiddlewareHandler } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { z } from 'zod';

/** What should go wrong with the next requests to a path. */
export const faultSchema = z.object({
  /** Such as '/auth/me'. A star stands for any one segment, as in '/memory/*'. */
  path: z.string().startsWith('/'),
  method: z.enum(['GET', 'POST', 'PATCH', 'DELETE']).optional(),
  /** How many requests fail. Null: all, until the faults are cleared. */
  times: z.int().min(1).nullable().default(1),
  delayMs: z.int().min(0).default(0),
  /** Respond with this status instead of the real reply. */
  status: z.int().min(400).max(599).optional(),
  message: z.string().optional(),
  retryAfterSec: z.number().optional(),
  /**
   * drop: the connection closes without a response. stall: the headers arrive, the body never does.
   * cut: the body breaks off in the middle; a 204 has none, and arrives whole.
   */
  connection: z.enum(['drop', 'stall', 'cut']).optional(),
  /** The request is carried out all the same, and only its response is lost. */
  carriedOut: z.boolean().default(false),
});
export type Fault = z.infer<typeof faultSchema>;

export function pathMatches(pattern: string, path: string) {
  const wanted = pattern.split('/');
  const given = path.split('/');
  return (
    wanted.length === given.length &&
    wanted.every((part, index) => part === '*' || part === given[index])
  );
}

/** Writes the response by hand, because a framework would always complete it. */
async function breakAnswer(c: Context, connection: 'drop' | 'stall' | 'cut') {
  const { outgoing } = c.env as HttpBindings;
  if (connection === 'drop') {
    outgoing.destroy();
    return;
  }
  const body = Buffer.from((await c.res.arrayBuffer()) || '');
  const shown = body.length > 1 ? body : Buffer.from('{"message":"Этот ответ не дойдёт"}');
  const headers = new Headers(c.res.headers);
  headers.set('Content-Type', 'application/json');
  headers.set('Content-Length', String(shown.length));
  outgoing.writeHead(c.finalized ? c.res.status : 200, Object.fromEntries(headers));
  outgoing.flushHeaders();
  if (connection === 'cut') {
    outgoing.write(shown.subarray(0, Math.ceil(shown.length / 2)), () => outgoing.destroy());
  }
}

export function createFaults() {
  let faults: Fault[] = [];

  function take({ method, path }: { method: string; path: string }) {
    const fault = faults.find(
      (one) => (!one.method || one.method === method) && pathMatches(one.path, path),
    );
    if (fault?.times) fault.times -= 1;
    faults = faults.filter((one) => one.times !== 0);
    return fault;
  }

  const meet: MiddlewareHandler = async (c, next) => {
    const fault = take(c.req);
    if (!fault) return next();

    if (fault.delayMs > 0) await sleep(fault.delayMs);
    const { status, message, retryAfterSec, connection } = fault;
    if (!status && !connection) return next();

    if (fault.carriedOut) await next();
    const answer = connection
      ? await breakAnswer(c, connection).then(() => RESPONSE_ALREADY_SENT)
      : c.json({ message, retryAfterSec }, status as ContentfulStatusCode);
    // Without this, the real response's headers would be added to the new one.
    c.res = undefined;
    c.res = answer;
  };

  return {
    meet,
    add: (fault: Fault) => faults.push(fault),
    list: () => faults,
    clear: () => {
      faults = [];
    },
  };
}
