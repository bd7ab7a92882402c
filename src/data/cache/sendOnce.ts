import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { mayPass } from '../api/errors';
import { knowsChanges } from './familyData';
import { type Kind, type Owner, queryKeyOf } from './kinds';

/** The member in whose name a request is sent. */
export type Requester = { token: string; familyId: string };

type Trace<Answer> = Answer & { id: string };

/** For requests that aren't idempotent: how to see whether one without a response has succeeded. */
export type Once<Input, Answer, Data> = {
  /** The kind of data that the request changes, and how to fetch it. */
  kind: Kind;
  fetch: (by: Requester) => Promise<Data>;
  /** The records that such a request creates. One more than before: it was carried out. */
  tracesOf: (data: Data, input: Input) => readonly Trace<Answer>[];
  /** Two requests with the same subject are one and its retry. Default: the whole input. */
  subjectOf?: (input: Input) => string;
  /**
   * For requests that people may rightly want to repeat, such as «+3». Once the screen has shown
   * the result of a lost request, the next tap is a new one and not its retry.
   */
  repeats?: boolean;
  /** For forms: saves what may differ in a retry with the same subject, such as the visibility. */
  update?: (by: Requester, made: Trace<Answer>, input: Input) => Promise<unknown>;
  /** For forms: whether this is hidden. Then `update` hides what was lost from `place`, too. */
  isSecret?: (input: Input) => boolean;
  /** For forms: identifies the text, however often its form is opened. */
  place?: string;
};

type Request<Input, Answer> = {
  by: Requester;
  owner: Owner;
  input: Input;
  send: () => Promise<Answer>;
};

type Try = {
  memberId: string;
  subject: string;
  place?: string;
  input: unknown;
  /** The data before the request. */
  before: unknown;
  /** When the screen first showed the result. */
  shownAt?: number;
};

/** Requests without a response: each may have been carried out, or may still be under way. */
let lost: readonly Try[] = [];

/** A tap right after a refetch is still a retry: nobody has noticed the new stars by then. */
const NOTICED_MS = 1500;
const isNoticed = ({ shownAt }: Try) =>
  shownAt !== undefined && Math.abs(Date.now() - shownAt) > NOTICED_MS;

/**
 * Sends a request that must not be carried out twice. If no response comes, a refetch shows whether
 * it was: at once, and again before a retry, since a slow request may still have succeeded.
 */
export async function sendOnce<Input, Answer, Data>(
  client: QueryClient,
  once: Once<Input, Answer, Data>,
  { by, owner, input, send }: Request<Input, Answer>,
): Promise<Answer> {
  const { kind, fetch, tracesOf, subjectOf = JSON.stringify, repeats, update, isSecret } = once;
  const { place } = once;
  const { memberId } = owner;
  const subject = `${kind} ${subjectOf(input)}`;
  const isSame = (one: Try) => one.subject === subject;
  // Other words are another record. But if a secret is hidden only next to the error, its first
  // version must be hidden, too.
  const isSecretNow = (one: Try) => isSecret?.(input) === true && one.place === place;

  /** The record that a lost request has created, if there is one by now. */
  const traceOf = (one: Try, now: Data) => {
    const old = new Set(tracesOf(one.before as Data, one.input as Input).map(({ id }) => id));
    return tracesOf(now, one.input as Input).find(({ id }) => !old.has(id));
  };

  // Each entry contains family data, so those of other members are removed.
  lost = lost.filter((one) => one.memberId === memberId);
  if (repeats) lost = lost.filter((one) => !isSame(one) || !isNoticed(one));
  const earlier = lost.filter((one) => isSame(one) || isSecretNow(one));
  const before = (earlier.length === 0 && upToDate<Data>(client, kind, owner)) || (await fetch(by));
  const own: Try = { memberId, subject, place, input, before };

  const ask = async () => {
    for (const one of earlier) {
      const arrived = traceOf(one, before);
      const isChanged = JSON.stringify(one.input) !== JSON.stringify(input);
      if (arrived && isChanged) await update?.(by, arrived, input);
      if (arrived && isSame(one)) return arrived;
    }
    try {
      return await send();
    } catch (error) {
      // A gateway's timeout doesn't tell whether the request was carried out either.
      if (!mayPass(error)) throw error;
      lost = [...lost.filter((one) => !isSame(one)), own];
      const found = await fetch(by).then(
        (now) => traceOf(own, now),
        () => undefined,
      );
      if (found) return found;
      if (repeats) noteWhenShown(client, queryKeyOf(kind, owner), own, traceOf);
      throw error;
    }
  };

  const answer = await ask();
  lost = lost.filter((one) => !isSame(one));
  return answer;
}

/** The cached data of a kind, unless it is older than the latest change. */
function upToDate<Data>(client: QueryClient, kind: Kind, owner: Owner) {
  const state = client.getQueryState<Data>(queryKeyOf(kind, owner));
  return state && knowsChanges(kind, state) ? state.data : undefined;
}

function noteWhenShown<Data>(
  client: QueryClient,
  queryKey: QueryKey,
  one: Try,
  traceOf: (one: Try, now: Data) => unknown,
) {
  const stop = client.getQueryCache().subscribe(({ type }) => {
    if (type !== 'updated') return;
    const now = client.getQueryData<Data>(queryKey);
    if (now && traceOf(one, now)) one.shownAt = Date.now();
    if (one.shownAt || !lost.includes(one)) stop();
  });
}

/** For idempotent requests: after a lost response, `look` checks whether the change was saved. */
export async function sendAndLook<Answer>(
  send: () => Promise<Answer>,
  look: () => Promise<Answer | null | undefined>,
): Promise<Answer> {
  try {
    return await send();
  } catch (failure) {
    const counted = mayPass(failure) && (await look().catch(() => null));
    if (!counted) throw failure;
    return counted;
  }
}

/** For `look`: whether the record already contains the patch. */
export const holds = (record: object, patch: object) =>
  JSON.stringify({ ...record, ...patch }) === JSON.stringify(record);
