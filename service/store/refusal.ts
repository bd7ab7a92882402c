import type { ContentfulStatusCode } from 'hono/utils/http-status';

/** An error response: the message for the member and, for some, how long to wait. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    message: string,
    readonly retryAfterSec?: number,
  ) {
    super(message);
  }
}

const NOT_FOUND = 'Этой записи уже нет';

/** The value. Throws a 404 if there is none. */
export function found<Value>(value: Value | undefined | null, message = NOT_FOUND): Value {
  if (value === undefined || value === null) throw new Refusal(404, message);
  return value;
}
