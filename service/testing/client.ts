import type { z } from 'zod';
import { joinResponseSchema } from '@/contracts/auth';
import { DEMO_ACCOUNT } from '../demo/demoFamily';

type Sent = { token?: string; body?: unknown };

/**
 * Sends requests to a running service, as the app does. `ask` can replace this process's `fetch`.
 */
export function createClient(url: string, ask = fetch) {
  async function send(route: string, { token, body }: Sent = {}) {
    const [method, path] = route.split(' ');
    const response = await ask(url + path, {
      method,
      headers: {
        ...(body !== undefined && { 'Content-Type': 'application/json' }),
        ...(token && { Authorization: `Bearer ${token}` }),
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const text = await response.text();
    return { status: response.status, body: text ? JSON.parse(text) : null };
  }

  /** For requests that must succeed. Returns the parsed reply. */
  async function read<Format extends z.ZodType>(format: Format, route: string, sent?: Sent) {
    const { status, body } = await send(route, sent);
    if (status >= 300) throw new Error(`${route}: ${status} ${body?.message}`);
    return format.parse(body);
  }

  const signIn = async (account = DEMO_ACCOUNT) =>
    (await read(joinResponseSchema, 'POST /auth/login', { body: account })).token;

  /** Sets the service's clock. Null returns to the real time. */
  const itIs = (now: string | null) => send('POST /_test/clock', { body: { now } });

  return { send, read, signIn, itIs };
}
