/** A call to the service that failed. Its message is what the family reads. */
export class ApiError extends Error {
  /** The status of the service's answer, 0 when no answer came. */
  readonly status: number;
  /** How long the service asks us to wait before the next try. */
  readonly retryAfterSec: number | null;
  /** In which session we asked (its `sessionEpoch`). A later one has nothing to do with it. */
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

/** A message had to wait, and the phone couldn't keep it: the internet is not to blame. */
export class NoRoomError extends Error {
  constructor() {
    super('Не удалось сохранить сообщение — похоже, на телефоне кончилось место');
    this.name = 'NoRoomError';
  }
}

/** Its member has signed out meanwhile: it wasn't sent, or nobody is there to be told. */
export class SignedOutError extends Error {
  override name = 'SignedOutError';
}

const hasStatus = (error: unknown, status: number): error is ApiError =>
  error instanceof ApiError && error.status === status;

/** No answer came: the request may or may not have arrived. */
export const isTransportError = (error: unknown) => hasStatus(error, 0);

/** The service no longer knows this session. */
export const isUnauthorizedError = (error: unknown) => hasStatus(error, 401);

/** There is no such thing, or not for this member. */
export const isMissingError = (error: unknown) => hasStatus(error, 404);

/** This service has no such address. */
export const isUnsupportedError = (error: unknown) =>
  hasStatus(error, 404) || hasStatus(error, 405);

/** The service already has what we sent. */
export const isDuplicateError = (error: unknown) => hasStatus(error, 409);

/** Another adult was quicker, or the request was taken back. */
export const isTooLate = (error: unknown) =>
  error instanceof ApiError && [404, 409, 410].includes(error.status);

/** Silence, or a service that is busy: the same request may well succeed later. */
export const mayPass = (error: unknown): error is ApiError =>
  error instanceof ApiError && (error.status === 0 || error.status === 429 || error.status >= 500);

/** In place of words that the service didn't give. */
export const UNEXPLAINED = 'Что-то пошло не так, попробуй ещё раз';

/** For a failure that the service had no part in. */
export const CHECK_CONNECTION = 'Проверь интернет и попробуй снова';

/** What the family reads about a failure. */
export const apiErrorMessage = (error: unknown): string =>
  ((error instanceof ApiError || error instanceof NoRoomError) && error.message) ||
  CHECK_CONNECTION;
