import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { mayPass } from '../api/errors';
import { knowsChanges } from './familyData';
import { type Kind, type Owner, queryKeyOf } from './kinds';

/** Every request goes out in the member's name. */
export type Asker = { token: string; familyId: string };

type Trace<Answer> = Answer & { id: string };

/** For a request that the service would carry out twice: how to see that a lost one has arrived. */
export type Once<Input, Answer, Data> = {
  /** The kind of data in which it leaves a trace, and how to ask for that. */
  kind: Kind;
  fetch: (by: Asker) => Promise<Data>;
  /** What such a request leaves behind. One more of those than before: it has arrived. */
  tracesOf: (data: Data, input: Input) => readonly Trace<Answer>[];
  /** Two requests that agree in this are one and its retry. Usually they agree in everything. */
  subjectOf?: (input: Input) => string;
  /**
   * People may rightly want the same again, such as «+3». Once the screen has shown that a lost try
   * has arrived, the next tap is another request.
   */
  repeats?: boolean;
  /** For a form, which may be reworded before the retry: updates what the lost request has made. */
  correct?: (by: Asker, made: Trace<Answer>, input: Input) => Promise<Answer>;
  /** The form's name, if it may be closed and opened again between two tries. */
  form?: string;
};

type Request<Input, Answer> = {
  by: Asker;
  owner: Owner;
  input: Input;
  send: () => Promise<Answer>;
  /** The form that asks, unless it has a name. */
  place: string;
};

type Try = {
  memberId: string;
  subject: string;
  form: string;
  input: unknown;
  /** What there was before it. */
  before: unknown;
  /** Since when the screen has shown that it arrived. */
  shownAt?: number;
};

/** Requests without an answer: each may have arrived, or may still be on its way. */
let lost: readonly Try[] = [];

/** Whoever taps right after a refetch hasn't seen the new number of stars yet: that is a retry. */
const NOTICED_MS = 1500;
const isNoticed = ({ shownAt }: Try) =>
  shownAt !== undefined && Math.abs(Date.now() - shownAt) > NOTICED_MS;

/**
 * After silence we look whether the request has arrived: at once, and again before the next try,
 * since the request may have been slower than our look.
 */
export async function askOnce<Input, Answer, Data>(
  client: QueryClient,
  once: Once<Input, Answer, Data>,
  { by, owner, input, send, place }: Request<Input, Answer>,
): Promise<Answer> {
  const { kind, fetch, tracesOf, subjectOf = JSON.stringify, repeats, correct } = once;
  const { memberId } = owner;
  const subject = `${kind} ${subjectOf(input)}`;
  const form = once.form ?? place;
  const isSame = (one: Try) => one.subject === subject;

  /** What a try has left behind by now. */
  const traceOf = (one: Try, now: Data) => {
    const old = new Set(tracesOf(one.before as Data, one.input as Input).map(({ id }) => id));
    return tracesOf(now, one.input as Input).find(({ id }) => !old.has(id));
  };
  const findTrace = (tries: readonly Try[], now: Data) =>
    tries.map((one) => traceOf(one, now)).find(Boolean);

  // Each holds a list of the family's: it goes with its member.
  lost = lost.filter((one) => one.memberId === memberId);
  if (repeats) lost = lost.filter((one) => !isSame(one) || !isNoticed(one));
  const earlier = lost.filter((one) => isSame(one) || (correct && one.form === form));
  const before = (earlier.length === 0 && upToDate<Data>(client, kind, owner)) || (await fetch(by));
  const own: Try = { memberId, subject, form, input, before };

  const ask = async () => {
    const arrived = findTrace(earlier.filter(isSame), before);
    if (arrived) return arrived;
    const reworded = correct && findTrace(earlier, before);
    try {
      return await (reworded ? correct(by, reworded, input) : send());
    } catch (error) {
      // A gateway that gives up waiting knows no more than we do.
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
  lost = lost.filter((one) => !isSame(one) && !earlier.includes(one));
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

/** For what may be sent twice without harm: it hasn't failed if only the answer was lost. */
export async function askAndLook<Answer>(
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

/**
 * For `look`, after a lost answer: whether the patch would change nothing in the record as it is now.
 */
export const holds = (record: object, patch: object) =>
  JSON.stringify({ ...record, ...patch }) === JSON.stringify(record);
