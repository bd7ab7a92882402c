/** A failed request to the service. Its message is shown to the family. */
export class ApiError extends Error {
  /** The HTTP status, 0 if there was no response. */
  readonly status: number;
  /** How long the service asks us to wait before a retry. */
  readonly retryAfterSec: number | null;
  /** The `sessionEpoch` in which the request was sent. Later sessions ignore its error. */
  readonly epoch: number | null;

  constructor(
    status: number,
    message: string,
    retryAfterSec: number | null = null,
    epoch: number | null = null,
  ) {
    super(message);
    this.name = 'ApiError';
    this.status = status;
    this.retryAfterSec = retryAfterSec;
    this.epoch = epoch;
  }
}

/** A message had to be queued, but couldn't be stored on the phone. Not a connection problem. */
export class NoRoomError extends Error {
  constructor() {
    super('Не удалось сохранить сообщение — похоже, на телефоне кончилось место');
    this.name = 'NoRoomError';
  }
}

/** The member has signed out: the request wasn't sent, or nobody is left to see its result. */
export class SignedOutError extends Error {
  override name = 'SignedOutError';
}

const hasStatus = (error: unknown, status: number): error is ApiError =>
  error instanceof ApiError && error.status === status;

/** No response: the request may or may not have reached the service. */
export const isTransportError = (error: unknown) => hasStatus(error, 0);

/** The service no longer knows this session. */
export const isUnauthorizedError = (error: unknown) => hasStatus(error, 401);

/** The requested thing doesn't exist, or this member has no access to it. */
export const isMissingError = (error: unknown) => hasStatus(error, 404);

/** This service lacks the endpoint. */
export const isUnsupportedError = (error: unknown) =>
  hasStatus(error, 404) || hasStatus(error, 405);

/** The service already has what we sent. */
export const isDuplicateError = (error: unknown) => hasStatus(error, 409);

/** Somebody else has changed the text since it was fetched. */
export const isOvertaken = (error: unknown) => hasStatus(error, 412);

/** Another adult has decided first, or the request was withdrawn. */
export const isTooLate = (error: unknown) =>
  error instanceof ApiError && [404, 409, 410].includes(error.status);

/** No response, or the service is busy: a retry may succeed. */
export const mayPass = (error: unknown): error is ApiError =>
  error instanceof ApiError && (error.status === 0 || error.status === 429 || error.status >= 500);

/** Shown if the service has sent no error message. */
export const UNEXPLAINED = 'Что-то пошло не так, попробуй ещё раз';

/** Shown for errors that didn't come from the service. */
export const CHECK_CONNECTION = 'Проверь интернет и попробуй снова';

/** The error message that the family sees. */
export const apiErrorMessage = (error: unknown): string =>
  ((error instanceof ApiError || error instanceof NoRoomError) && error.message) ||
  CHECK_CONNECTION;
