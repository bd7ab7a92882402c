/** A call to the service that failed. Its message is what the family reads. */
export class ApiError extends Error {
  /** The status of the service's answer, 0 when no answer came. */
  readonly status: number;
  /** How long the service asks us to wait before the next try. */
  readonly retryAfterSec: number | null;

  constructor(status: number, message: string, retryAfterSec: number | null = null) {
    super(message);
    this.name = 'ApiError';
    this.status = status;
    this.retryAfterSec = retryAfterSec;
  }
}

const hasStatus = (error: unknown, status: number): error is ApiError =>
  error instanceof ApiError && error.status === status;

/** No answer came: the request may or may not have arrived. */
export const isTransportError = (error: unknown) => hasStatus(error, 0);

/** The service no longer knows this session. */
export const isUnauthorizedError = (error: unknown) => hasStatus(error, 401);

/** The service already has what we sent. */
export const isDuplicateError = (error: unknown) => hasStatus(error, 409);
