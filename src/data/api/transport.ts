import { settings } from '@/contracts/settings';
import { fileSystem, type LocalFile } from '../platform/fileSystem';
import { readAnswer } from './answers/readAnswer';
import type { Answers } from './answers/schemas';
import { sessionEpoch } from './epoch';
import { ApiError, UNEXPLAINED } from './errors';
import { endOfHold } from './hold';

const TIMEOUT_MS = 10_000;
const UPLOAD_TIMEOUT_MS = 60_000;
/** A long recording on a slow connection takes minutes; a fixed timeout would abort every retry. */
const THIN_LINE_BYTES_PER_MS = 2;
const NOT_JSON = Symbol('not JSON');

type Options = {
  path: string;
  method?: 'GET' | 'POST' | 'PATCH' | 'DELETE';
  token?: string;
  body?: object;
  timeoutMs?: number;
  signal?: AbortSignal;
  /** Some services lack this endpoint. Any 404 then means that, even one without a JSON body. */
  isOptional?: boolean;
};
/** The format of the response. Requests without one only need to know whether they succeeded. */
type Reads<Name> = { answer: Name };

type Answer = { ok: boolean; status: number; body: unknown };

export const bearer = (token = ''): Record<string, string> =>
  token ? { Authorization: `Bearer ${token}` } : {};

/** There was no response. */
const transportError = (isTooLate: boolean) =>
  new ApiError(
    0,
    isTooLate
      ? 'Сервер не ответил вовремя — попробуй ещё раз'
      : 'Нет связи с сервером, проверь интернет',
  );

/**
 * Sends one request. The timeout covers the whole response: if its body stalls or breaks off, the
 * request has failed, whatever the status was.
 */
async function exchange(
  { path, signal, timeoutMs = TIMEOUT_MS }: Pick<Options, 'path' | 'signal' | 'timeoutMs'>,
  init: RequestInit,
): Promise<Answer> {
  await endOfHold();
  const controller = new AbortController();
  const abort = () => controller.abort();
  const timer = setTimeout(abort, timeoutMs);
  signal?.addEventListener('abort', abort);
  if (signal?.aborted) abort();

  try {
    const response = await fetch(`${settings.apiUrl}${path}`, {
      ...init,
      signal: controller.signal,
    });
    const text = await response.text();
    return { ok: response.ok, status: response.status, body: parseJson(text) };
  } catch {
    // On the phone an aborted request fails with a generic error, so the signal is checked instead.
    throw transportError(controller.signal.aborted);
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
}

const send = ({ method = 'GET', token, body, ...rest }: Options) =>
  exchange(rest, {
    method,
    headers: { ...(body && { 'Content-Type': 'application/json' }), ...bearer(token) },
    body: body && JSON.stringify(body),
  });

/** A hotel's Wi-Fi or a proxy may respond 200 with a page of its own. That is no response. */
function replyOf<Name extends keyof Answers>(body: unknown, name?: Name) {
  const reply = body === NOT_JSON || !name ? body : readAnswer(name, body);
  if (reply === NOT_JSON || reply === undefined) throw transportError(false);
  return reply as Answers[Name];
}

/**
 * Whether the error comes from something on the way to the service: a firewall's own page, or a 404
 * by a gateway while the service restarts. Neither may sign anybody out or delete a record.
 */
const isFromElsewhere = ({ status, body }: Answer) =>
  status === 404
    ? body === NOT_JSON || body === null
    : body === NOT_JSON && (status === 401 || status === 403);

function failureOf(answer: Answer, epoch: number, isOptional = false): ApiError {
  const { status, body } = answer;
  const isLacking = isOptional && status === 404;
  if (isFromElsewhere(answer) && !isLacking) return transportError(false);
  return new ApiError(status, errorText(body), retryAfterOf(body), epoch);
}

/** Sends a request and returns the validated response, or null if its body is empty. */
export async function request<Name extends keyof Answers>(
  options: Options & Reads<Name>,
): Promise<Answers[Name]>;
export async function request(options: Options): Promise<unknown>;
export async function request<Name extends keyof Answers>({
  answer: name,
  ...options
}: Options & Partial<Reads<Name>>) {
  const epoch = sessionEpoch();
  const answer = await send(options);
  if (answer.ok) return replyOf(answer.body, name);
  throw failureOf(answer, epoch, options.isOptional);
}

/** Uploads a recording or a photo with its payload. */
export async function requestMultipart<Name extends keyof Answers>({
  path,
  answer: name,
  token,
  payload,
  media,
}: Reads<Name> & {
  path: string;
  token: string;
  payload: object;
  media: LocalFile;
}): Promise<Answers[Name]> {
  const epoch = sessionEpoch();
  const form = new FormData();
  form.append('payload', JSON.stringify(payload));
  const file = await fileSystem.openForForm(media);
  form.append('media', file, media.name);

  const answer = await exchange(
    { path, timeoutMs: UPLOAD_TIMEOUT_MS + file.size / THIN_LINE_BYTES_PER_MS },
    { method: 'POST', headers: bearer(token), body: form },
  );
  if (answer.ok) return replyOf(answer.body, name);
  throw failureOf(answer, epoch);
}

function parseJson(text: string): unknown {
  try {
    return text.trim() ? JSON.parse(text) : null;
  } catch {
    return NOT_JSON;
  }
}

function errorText(body: unknown): string {
  const { message } = fieldsOf(body);
  return typeof message === 'string' && message ? message : UNEXPLAINED;
}

function retryAfterOf(body: unknown): number | null {
  const { retryAfterSec } = fieldsOf(body);
  return typeof retryAfterSec === 'number' && Number.isFinite(retryAfterSec) && retryAfterSec > 0
    ? retryAfterSec
    : null;
}

const fieldsOf = (body: unknown): Record<string, unknown> =>
  typeof body === 'object' && body !== null ? { ...body } : {};
