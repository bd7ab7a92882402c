import type { ContentfulStatusCode } from 'hono/utils/http-status';

/** An answer that isn't a success: what the member reads and, maybe, how long to wait. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    message: string,
    readonly retryAfterSec?: number,
  ) {
    super(message);
  }
}

export const NOT_FOUND = 'Этой записи уже нет';

/** The value, or the refusal that it isn't there. */
export function found<Value>(value: Value | undefined | null, message = NOT_FOUND): Value {
  if (value === undefined || value === null) throw new Refusal(404, message);
  return value;
}
